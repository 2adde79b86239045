namespace DravGame;

/// <summary>A place where cargo falls.</summary>
public sealed partial class SpotInfo : SceneComponent
{
    /// <summary>Shape of the ground on which heroes can take the cargo.</summary>
    public SharpInfo SharpInfo = new();

    /// <summary>Speed in units per second at which the cargo falls.</summary>
    public VFixedPoint FallSpeed;

    /// <summary>Seconds for which the cargo falls.</summary>
    public VFixedPoint Duration;
}
