using DravGame;
using Pellmar;

namespace SmallMap;

// Opens, closes and fills the large map.
public sealed partial class SmallMapMgr
{
    const string BigMapTemplate = "Prefabs/UI/Panel_BigMap";

    SceneObject? Panel_BigMap;

    /// <summary>The large map that was opened last; null before the first.</summary>
    public BigMapMgr? BigMapManager { get; private set; }

    /// <summary>Closes the large map, which does not exist without the small one.</summary>
    public override void OnDisabled() => Panel_BigMap.Live()?.Destroy();

    /// <summary>Opens the large map, or closes it if it is open.</summary>
    public void OpenBigMap()
    {
        if (Panel_BigMap.Live() is { } open)
        {
            open.Destroy();
            return;
        }
        Panel_BigMap = TemplateHelper.InstantiateAndReset(BigMapTemplate, Placement.Parent);
        if (Panel_BigMap?.Below<BigMapMgr>() is not { } map) return;
        Panel_BigMap.Placement.ResetTransform();
        BigMapManager = map;
        DravUIManager.Instance.m_BattleMainUI.Live()?.RaiseSettings();
        map.InitBigMap(BigBackground.Sprite, squareMapRange, BgRotation, MapDataHolder!.bigMapScale);
        foreach (CampBaseIndicator mark in campBases) ShowOn(map, mark);
        for (int i = 0; i < indicators.Count; i++) ShowOn(map, indicators[i]);
        newIndicators.Clear();
    }

    void ShowNewOnBigMap()
    {
        if (newIndicators.Count == 0) return;
        if (BigMapManager.Live() is { } map)
            foreach (BaseIndicator mark in newIndicators)
                if (indicators.Contains(mark)) ShowOn(map, mark);
        newIndicators.Clear();
    }

    /// <summary>Copies a mark to the large map. The mark may be gone already: when a match is left, the pools of the marks end before the map.</summary>
    void ShowOn(BigMapMgr map, BaseIndicator mark)
    {
        if (mark.Live() is not null) map.AddIndicator(mark.CreateBigMapInstance(map, BgRotation));
    }

    public Vec2 WorldPosToBigMapPos(Vec3 worldPos) => BigMapManager.Live()?.WorldPosToBigMapPos(worldPos) ?? Vec2.Zero;

    public float WorldLengthToBigMapLength(float length) =>
        BigMapManager.Live() is { } map && !squareMapRange.IsEmpty ? map.Image_MapBg.Rect.Width * (length / squareMapRange.Width) : 0;
}
