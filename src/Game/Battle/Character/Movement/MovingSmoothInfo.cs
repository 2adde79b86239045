namespace DravGame;

/// <summary>A position of the simulated character that its visible actor still has to reach.</summary>
public sealed class MovingSmoothInfo
{
    public Vec3 Position;

    /// <summary>Speed of the visible actor in units per second.</summary>
    public float Speed;
}
