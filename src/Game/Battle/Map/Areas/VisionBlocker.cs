namespace VisionSystem;

/// <summary>A round object that can block sight.</summary>
public interface ICanEffectVision
{
    Vec3 Position { get; set; }
    float Radius { get; set; }

    /// <summary>True when the object has moved or changed its size since the last call.</summary>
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
