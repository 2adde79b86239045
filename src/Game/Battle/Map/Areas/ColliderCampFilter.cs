namespace DravGame;

/// <summary>Lets only characters of some camps collide with a collider, which must be tagged "ColliderFilter".</summary>
public class ColliderCampFilter : SceneComponent
{
    /// <summary>Camps whose characters collide with the collider, one bit for each. The bits of camps 0 and 31 have no effect.</summary>
    public int AffectedCamp;

    public bool ShouldAffectCamp(int camp) => (AffectedCamp & 1 << camp) > 1;
}
