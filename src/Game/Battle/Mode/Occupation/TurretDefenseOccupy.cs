namespace DravGame;

/// <summary>A gun helps the camp that took its switch in the fight for the point.</summary>
[ModeName("TurretDefenseOccupy")]
public sealed class TurretDefenseOccupy : OccupyMode;
