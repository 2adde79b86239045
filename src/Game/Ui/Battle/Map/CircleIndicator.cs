using DravGame;

namespace SmallMap;

/// <summary>Marks the safe circle of a survival match on the map, and the next one.</summary>
public sealed class CircleIndicator : BaseIndicator
{
    public MeshDrawCircle outMeshCircle = null!, innerMeshCircel = null!;

    public SurvivalCircle? Circle { get; private set; }

    public void Init(SurvivalCircle circle, SmallMapMgr smallMap)
    {
        (Circle, SmallMapManager) = (circle, smallMap);
        Placement.LocalPosition = Vec3.Zero;
        DoUpdate(0);
    }

    public override void Copy(BaseIndicator source)
    {
        if (source is CircleIndicator { Circle: { } circle, SmallMapManager: { } map }) Init(circle, map);
    }

    public override void DoUpdate(float dt)
    {
        bool isActive = Circle.Live() is { IsActive: true };
        Show(outMeshCircle, isActive, Circle?.Centre ?? default, Circle?.Radius ?? default);
        // After the last stage of the survival circle there is no next circle.
        Show(innerMeshCircel, isActive && Circle!.NextRadius > VFixedPoint.Zero, Circle?.NextCentre ?? default, Circle?.NextRadius ?? default);
    }

    void Show(MeshDrawCircle ring, bool isShown, VInt3 centre, VFixedPoint radius)
    {
        ring.Object.Active = isShown;
        if (!isShown || SmallMapManager.Live() is not { } map) return;
        ring.Placement.LocalPosition = OnMap(centre.vec3);
        ring.Radius = map.WorldLengthToMapLength(radius.ToFloat, IsInBigMap);
    }
}
