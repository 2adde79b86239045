namespace DravGame;

/// <summary>A simulated place that the visible character still has to reach.</summary>
public sealed class MovingSmoothInfo
{
    public Vec3 Position;

    /// <summary>Units a second.</summary>
    public float Speed;
}
