namespace DravGame;

/// <summary>A match whose steps are lessons.</summary>
public abstract class TeachingMode : EmptyMapScript;

/// <summary>The first match of a new player.</summary>
[ModeName("NoviceTeachingMode")]
public sealed class TeachingModeNewAccount : TeachingMode;

/// <summary>How a hero is played.</summary>
[ModeName("Character_Teaching")]
public sealed class TeachingModeChar : TeachingMode;

[ModeName("IO_Teaching")]
public sealed class TeachingModeIO : IoMode;

[ModeName("Team_Teaching")]
public sealed class TeachingModeTeam : OccupyMode;

[ModeName("Survival_Teaching")]
public sealed class TeachingModeSurvival : SurvivalMode;
