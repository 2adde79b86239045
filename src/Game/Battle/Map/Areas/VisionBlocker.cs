namespace VisionSystem;

/// <summary>Something round that can stand in the way of sight.</summary>
public interface ICanEffectVision
{
    Vec3 Position { get; set; }
    float Radius { get; set; }

    /// <summary>Whether it has moved or grown since the last call.</summary>
    bool ProcessAndCheckChange();
}

public sealed class VisionBlocker : SceneComponent, ICanEffectVision
{
    Vec3 lastPosition;
    float lastRadius;

    public Vec3 Position { get; set; }
    public float Radius { get; set; }

    public bool ProcessAndCheckChange()
    {
        if (Position == lastPosition && Radius == lastRadius) return false;
        (lastPosition, lastRadius) = (Position, Radius);
        return true;
    }
}
