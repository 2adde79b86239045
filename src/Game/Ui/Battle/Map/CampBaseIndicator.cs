using Engine.Ui;
using SmallMap;

namespace DravGame;

/// <summary>Mark of a camp's base and its ground, in a colour that tells to which side they belong. It never moves.</summary>
public sealed class CampBaseIndicator : BaseIndicator
{
    public Image icon = null!;
    public Image? ground;

    CampBaseCfgItem? shown;

    public void Init(CampBaseCfgItem cfg, SmallMapMgr curMgr)
    {
        (SmallMapManager, shown) = (curMgr, cfg);
        Repaint();
        PutAt(cfg.transPos.Live()?.Position ?? Vec3.Zero);
        icon.Placement.LocalScale = cfg.scale;
        // The ground of the base turns with the map, the icon on it does not.
        Placement.LocalRotation = Quat.Identity;
        icon.Placement.LocalAngles = cfg.rotation - new Vec3(0, 0, curMgr.BgRotation);
        if (ground.Live() is not { } land) return;
        Rect range = curMgr.MapDataHolder?.GetCampConfig(cfg.Camp)?.CampRange ?? default;
        var area = (RectPlacement)land.Placement;
        area.SizeDelta = new Vec2(curMgr.WorldLengthToMapLength(range.Width, IsInBigMap), curMgr.WorldLengthToMapLength(range.Height, IsInBigMap));
        area.LocalPosition = OnMap(new Vec3(range.Centre.X, 0, range.Centre.Y)) - Placement.LocalPosition;
    }

    public override void Repaint()
    {
        if (shown is not { } cfg) return;
        icon.Colour = cfg.col;
        if (ground.Live() is { } land) land.Colour = cfg.col.WithAlpha(0.6f);
    }

    public override void Copy(BaseIndicator source)
    {
        if (source is CampBaseIndicator { shown: { } cfg, SmallMapManager: { } map }) Init(cfg, map);
    }
}
