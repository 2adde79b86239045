namespace DravGame;

/// <summary>A stop on the way that a monster patrols.</summary>
[Saved]
public sealed class PatrolInfo
{
    public Placement? Point;

    /// <summary>Seconds for which the monster stops at this point of its patrol.</summary>
    public float StopTime;
}
