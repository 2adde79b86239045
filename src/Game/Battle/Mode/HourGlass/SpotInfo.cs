namespace DravGame;

/// <summary>A place where cargo falls.</summary>
public sealed partial class SpotInfo : SceneComponent
{
    /// <summary>Shape of the ground on which heroes can take the cargo.</summary>
    public SharpInfo SharpInfo = new();

    /// <summary>Speed of the fall in units per second.</summary>
    public VFixedPoint FallSpeed;

    /// <summary>Duration of the fall in seconds.</summary>
    public VFixedPoint Duration;
}
