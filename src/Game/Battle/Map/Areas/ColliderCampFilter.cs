namespace DravGame;

/// <summary>On a collider tagged "ColliderFilter": only some camps run into it.</summary>
public class ColliderCampFilter : SceneComponent
{
    /// <summary>One bit a camp. Of the camps 0 and 31 no bit counts.</summary>
    public int AffectedCamp;

    public bool ShouldAffectCamp(int camp) => (AffectedCamp & 1 << camp) > 1;
}
