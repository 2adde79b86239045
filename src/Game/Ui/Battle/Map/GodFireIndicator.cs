/*
 * Keeps a reference to the fire and re-reads its state, centre and radius on each DoUpdate, so
 * Init and Copy only have to store what to follow.
 */
using DravGame;
using Engine.Ui;

namespace SmallMap;

/// <summary>Marks the area where the fire that wanders over the map burns, or is about to.</summary>
public sealed class GodFireIndicator : BaseIndicator
{
    public RectPlacement Circle = null!;

    GodFire? godFire;

    public void Init(GodFire godFire, SmallMapMgr smallMap)
    {
        (this.godFire, SmallMapManager) = (godFire, smallMap);
        // The root stays at the origin because DoUpdate sets the circle's position relative to it,
        // in map coordinates.
        Placement.LocalPosition = Vec3.Zero;
    }

    public override void Copy(BaseIndicator source)
    {
        if (source is GodFireIndicator { godFire: { } fire, SmallMapManager: { } map }) Init(fire, map);
    }

    public override void DoUpdate(float dt)
    {
        if (godFire.Live() is not { } fire || SmallMapManager.Live() is not { } map || fire.GetState() is GodFire.State.Sleep or GodFire.State.Interval)
        {
            Circle.Object.Active = false;
            return;
        }
        Circle.Object.Active = true;
        Circle.LocalPosition = OnMap(fire.Centre.vec3);
        // Doubled because the size is a diameter: a radius of 15 on the map needs 30.
        float size = 2 * map.WorldLengthToMapLength(fire.Radius.ToFloat, IsInBigMap);
        Circle.SizeDelta = new Vec2(size, size);
    }
}
