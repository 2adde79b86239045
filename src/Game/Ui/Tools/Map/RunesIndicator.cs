using System.Globalization;
using DravGame;
using Engine.Ui;
using Engine.Visuals;

namespace SmallMap;

/// <summary>A point at which items appear, and the seconds until there are some again.</summary>
public sealed class RunesIndicator : BaseIndicator
{
    public const string PrefabName = "Prefabs/UI/RunesIndicator";

    public Image Img_HeadIcon = null!;
    public Text Text_Time = null!;

    RunesGenerator? curGen;

    public override bool NeedKeepScale => true;

    public void Init(int genID, SmallMapMgr curMgr, Sprite? sprite)
    {
        if (MapDataHolder.Instance.Live() is not { } map) return;
        SmallMapManager = curMgr;
        curGen = map.RunesGenerators.Find(point => point.Id == genID) ?? curGen;
        if (curGen is not { IsShowSmallMapIcon: true } generator) return;
        if (sprite is not null) Img_HeadIcon.Sprite = sprite;
        Text_Time.Object.Active = generator.IsShowCountDownTime;
        Text_Time.Content = "";
    }

    public override void Copy(BaseIndicator source)
    {
        if (source is RunesIndicator point) (SmallMapManager, curGen) = (point.SmallMapManager, point.curGen);
    }

    public override void DoUpdate(float dt)
    {
        if (curGen.Live() is not { } generator || SmallMapManager.Live() is not { } map) return;
        Vec2 place = map.WorldPosToMapPos(generator.Placement.Position, IsInBigMap);
        Placement.LocalPosition = new Vec3(place.X, place.Y, 0);
        Img_HeadIcon.Placement.LocalRotation = Quat.FromAngles(0, 0, -map.BgRotation);
        if (!generator.IsShowCountDownTime) return;
        int left = (int)generator.GetLeftSpawnTime();
        Text_Time.Content = left > 0 ? left.ToString(CultureInfo.InvariantCulture) : "";
    }
}
