namespace DravGame;

/// <summary>A place where cargo falls.</summary>
public sealed partial class SpotInfo : SceneComponent
{
    /// <summary>Shape of the ground on which heroes take it.</summary>
    public SharpInfo SharpInfo = new();

    /// <summary>Units a second.</summary>
    public VFixedPoint FallSpeed;

    /// <summary>Seconds of the fall.</summary>
    public VFixedPoint Duration;
}
