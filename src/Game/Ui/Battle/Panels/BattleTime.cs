namespace DravGame;

/// <summary>The clock of the match.</summary>
public partial class BattleTime : SceneComponent;
