namespace DravGame;

/// <summary>Two camps fight for cargo that falls now here, now there.</summary>
[ModeName("HourGlassOccupyMode")]
public sealed class HourGlassOccupyMode : EmptyMapScript;
