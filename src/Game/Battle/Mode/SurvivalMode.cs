namespace DravGame;

/// <summary>The last camp alive wins.</summary>
[ModeName("SurvivalMode")]
public class SurvivalMode : EmptyMapScript;
