using DravGame;
using Engine.Ui;
using Pellmar;

namespace SmallMap;

/// <summary>
/// A mark on the small map. The big map, while it is open, shows a copy of each. Marks come from pools and keep their
/// fields until they are initialised again.
/// </summary>
public abstract class BaseIndicator : PoolCtrl
{
    public bool IsInBigMap;
    public SmallMapMgr? SmallMapManager;

    MapMark Kind => field ??= MapMarks.Of(GetType());

    /// <summary>Keeps its size on the screen when the big map is zoomed.</summary>
    public bool NeedKeepScale => Kind.KeepsSize;

    /// <summary>On its layer of the small map.</summary>
    public static T? GetNew<T>(SmallMapMgr map, SceneObject? template = null) where T : BaseIndicator, new()
    {
        MapMark kind = MapMarks.Of(typeof(T));
        return GetPrefab<T>(kind.Template, kind.Layer(map), template);
    }

    public static T? GetPrefab<T>(string prefabName, RectPlacement? parent, SceneObject? templateObject = null) where T : BaseIndicator, new()
    {
        if (PoolManager.Instance.Create<T>(prefabName, templateObject, Vec3.Zero, Quat.Identity, parent?.Object) is { } mark)
        {
            mark.Placement.LocalScale = Vec3.One;
            return mark;
        }
        MDebug.LogError($"BaseIndicator.GetPrefab() - {prefabName} 上面没有绑定应有的脚本!");
        return null;
    }

    public static void PreLoad(string prefabName, RectPlacement? parent, int count) =>
        PoolManager.Instance.CreatePool(prefabName, null, count, 0, parent?.Object);

    /// <summary>Called a few times a second, not in each frame.</summary>
    /// <param name="dt">Seconds since the last call.</param>
    public virtual void DoUpdate(float dt) { }

    /// <summary>When the viewer follows another hero: colours tell whose side others are on.</summary>
    public virtual void Repaint() { }

    /// <summary>What a mark of the big map takes over from the one that it was made of.</summary>
    public virtual void Copy(BaseIndicator source) { }

    public virtual BaseIndicator CreateBigMapInstance(BigMapMgr bigMap, float smallMapBgRotation)
    {
        SceneObject copy = SceneObject.Copy(Object, bigMap.IndicatorRoot);
        copy.Placement.ResetTransform();
        var mark = copy.Get<BaseIndicator>()!;
        mark.IsInBigMap = true;
        mark.Copy(this);
        return mark;
    }

    /// <summary>Where a place of the world lies on the map to which it belongs.</summary>
    protected void PutAt(Vec3 place)
    {
        if (SmallMapManager.Live() is not { } map) return;
        Placement.LocalPosition = OnMap(place);
        if (Kind.IsUpright) Placement.LocalRotation = Quat.FromAngles(0, 0, -map.BgRotation);
    }

    /// <summary>Called when what it marked has gone.</summary>
    protected void TakeOff()
    {
        if (IsInBigMap) Object.Active = false;
        else SmallMapManager?.RemoveIndicator(this);
    }

    protected Vec3 OnMap(Vec3 place)
    {
        Vec2 at = SmallMapManager.Live()?.WorldPosToMapPos(place, IsInBigMap) ?? Vec2.Zero;
        return new Vec3(at.X, at.Y, 0);
    }

    public override void OnFrame()
    {
        if (IsInBigMap && NeedKeepScale) Placement.LocalScale = BigMapMgr.NormalScale;
    }
}
