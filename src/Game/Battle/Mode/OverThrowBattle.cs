namespace DravGame;

/// <summary>Three camps hunt one another for the most kills.</summary>
[ModeName("OverThrowBattle")]
public sealed class OverThrowBattle : EmptyMapScript;
