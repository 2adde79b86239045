using System.Globalization;
using DravGame;
using Engine.Ui;
using Engine.Visuals;

namespace SmallMap;

/// <summary>Marks a point where items appear, with the seconds until the next ones.</summary>
public sealed class RunesIndicator : BaseIndicator
{
    public Image Img_HeadIcon = null!;
    public Text Text_Time = null!;

    RunesGenerator? curGen;

    public void Init(int genID, SmallMapMgr curMgr, Sprite? sprite)
    {
        if (MapDataHolder.Instance.Live() is not { } map) return;
        SmallMapManager = curMgr;
        curGen = map.RunesGenerators.Find(point => point.Id == genID) ?? curGen;
        if (curGen is not { IsShowSmallMapIcon: true } generator) return;
        if (sprite is not null) Img_HeadIcon.Sprite = sprite;
        Text_Time.Object.Active = generator.IsShowCountDownTime;
        Text_Time.Content = "";
        PutAt(generator.Placement.Position);
    }

    public override void Copy(BaseIndicator source)
    {
        if (source is RunesIndicator point) (SmallMapManager, curGen) = (point.SmallMapManager, point.curGen);
    }

    public override void DoUpdate(float dt)
    {
        if (curGen.Live() is not { } generator) return;
        PutAt(generator.Placement.Position);
        if (!generator.IsShowCountDownTime) return;
        int left = (int)generator.GetLeftSpawnTime();
        Text_Time.Content = left > 0 ? left.ToString(CultureInfo.InvariantCulture) : "";
    }
}
