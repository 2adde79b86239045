using DravGame;
using Engine.Ui;
using Pellmar;

namespace SmallMap;

/// <summary>
/// Base class of marks on the small map. While the large map is open, it shows a copy of each mark. Marks come from pools, and keep the values of their fields
/// until they are initialised again.
/// </summary>
public abstract class BaseIndicator : PoolCtrl
{
    public bool IsInBigMap;
    public SmallMapMgr? SmallMapManager;

    MapMark Kind => field ??= MapMarks.Of(GetType());

    /// <summary>Whether this mark keeps its size on the screen when the large map is zoomed.</summary>
    public bool NeedKeepScale => Kind.KeepsSize;

    /// <summary>Takes a mark of the map from its pool, and adds it to its layer of the small map.</summary>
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

    /// <summary>Updates the mark on the map. Called a few times a second, not in each frame.</summary>
    /// <param name="dt">Seconds since the last call.</param>
    public virtual void DoUpdate(float dt) { }

    /// <summary>Updates the mark's colours, which depend on the side of the followed hero. Called when the view follows another hero.</summary>
    public virtual void Repaint() { }

    /// <summary>Copies the state of <paramref name="source"/>, the mark of the small map from which this mark of the large map was made.</summary>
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

    /// <summary>Moves the mark to where a place of the world lies on its map.</summary>
    protected void PutAt(Vec3 place)
    {
        if (SmallMapManager.Live() is not { } map) return;
        Placement.LocalPosition = OnMap(place);
        if (Kind.IsUpright) Placement.LocalRotation = Quat.FromAngles(0, 0, -map.BgRotation);
    }

    /// <summary>Removes the mark from the map. Called when the thing that it marks no longer exists.</summary>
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
