namespace DravGame;

/// <summary>Counts what the players of a match do.</summary>
public partial class BattleStats : BattleSystemBase;
