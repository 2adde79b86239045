namespace DravGame;

/// <summary>A stop on the way that a monster patrols.</summary>
[Saved]
public sealed class PatrolInfo
{
    public Placement? Point;

    /// <summary>In seconds.</summary>
    public float StopTime;
}
