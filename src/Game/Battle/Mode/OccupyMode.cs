namespace DravGame;

/// <summary>Two camps fight for one point.</summary>
[ModeName("Occupy")]
public class OccupyMode : EmptyMapScript;
