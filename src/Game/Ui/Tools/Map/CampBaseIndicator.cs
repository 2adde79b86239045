using Engine.Ui;
using SmallMap;

namespace DravGame;

/// <summary>The base of a camp. It never moves.</summary>
public sealed class CampBaseIndicator : BaseIndicator
{
    public const string PrefabName = "Prefabs/UI/CampBase_Indicator.prefab";

    public Image icon = null!;

    public void Init(CampBaseCfgItem cfg, SmallMapMgr curMgr)
    {
        SmallMapManager = curMgr;
        icon.Colour = cfg.col;
        Vec2 place = curMgr.WorldPosToSmallMapPos(cfg.transPos.Live()?.Position ?? Vec3.Zero);
        Placement.LocalPosition = new Vec3(place.X, place.Y, 0);
        icon.Placement.LocalScale = cfg.scale;
        icon.Placement.LocalAngles = cfg.rotation;
    }

    public override void DoUpdate(float dt) { }
}
