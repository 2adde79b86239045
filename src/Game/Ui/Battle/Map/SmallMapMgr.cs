using System;
using System.Collections.Generic;
using DravGame;
using Engine.Ui;

namespace SmallMap;

/// <summary>
/// The small map of a match, with all its marks. The map is turned like the player's camera. Events of the match create and change the marks, which are updated
/// a few times a second.
/// </summary>
public sealed partial class SmallMapMgr : SceneComponent
{
    /// <summary>Distance from the small map to the edges of the screen, in canvas units.</summary>
    const float Margin = 16;

    public Image Background = null!, BigBackground = null!;

    /// <summary>Plate behind the small map, visible while the small map shows only a part of the field.</summary>
    public SceneObject? MapScale;

    public Colour ClrMe, ClrAlly, ClrEnemy;

    /// <summary>Colour on the small map of the orange team's heroes in matches of three teams.</summary>
    public Colour ClrOBOrange;
    /// <summary>Colour on the small map of the purple team's heroes in matches of three teams.</summary>
    public Colour ClrOBPurple;
    /// <summary>Colour on the small map of the ground of the player's own camp.</summary>
    public Colour ClrOBFieldSelf;
    /// <summary>Colour on the small map of the orange team's ground in matches of three teams.</summary>
    public Colour ClrOBFieldOrange;
    /// <summary>Colour on the small map of the purple team's ground in matches of three teams.</summary>
    public Colour ClrOBFieldPurple;

    public RectPlacement MovingFrame = null!;
    public SceneObject? OccupyAreaIndicatorTemplate;

    /// <summary>Parent of everything that turns with the small map.</summary>
    public RectPlacement MapRotation = null!;

    public RectPlacement monsterRoot = null!, characterRoot = null!, fxRoot = null!, glassRoot = null!;

    /// <summary>Seconds between two updates of the marks on the small map.</summary>
    public float UpdateInterval = 0.3f;

    public RectPlacement MonsterCountDownRoot = null!, MapEventRoot = null!, MapMarkRoot = null!;

    /// <summary>Size of the small map when it shows only a part of the field, in canvas units.</summary>
    public Vec2 MapPartRect = new(256, 256);

    readonly List<BaseIndicator> indicators = [];

    /// <summary>
    /// Marks still to be copied to the open large map. That waits until the next update, because a new mark gets its content after its creation.
    /// </summary>
    readonly List<BaseIndicator> newIndicators = [];

    Rect smallMapRect, squareMapRange;
    Placement? MapMoveTrans, MaskMoveTrans, PlayerSelfTrans;
    float lastUpdateTime;

    public MapDataHolder? MapDataHolder { get; private set; }

    /// <summary>Right edge of the small map's picture, in canvas units from the left edge of the screen.</summary>
    public float Right { get; private set; }

    /// <summary>Degrees by which the small map is turned, counter-clockwise.</summary>
    public float BgRotation { get; private set; }

    /// <summary>Whether the small map shows only the surroundings of the player.</summary>
    public bool IsPart { get; private set; }

    public override void OnCreated()
    {
        if (!FindMapData()) return;
        foreach (var part in new[] { (RectPlacement)Background.Placement, MovingFrame, MapRotation, (RectPlacement)Placement })
            part.SizeDelta *= MapDataHolder!.smallMapScale;
        smallMapRect = ((RectPlacement)Placement).Rect;
        foreach (MapMark kind in MapMarks.All)
            if (kind.Spare > 0) BaseIndicator.PreLoad(kind.Template, kind.Layer(this), kind.Spare);
        Placement.Find("Button_BigMap")?.Object.Get<Button>()?.OnClick.Add(OpenBigMap);
        Heard.Register();
        MessageManager.RegistMessage(MessageLocal.LoadingStatusChange, OnLoadingStateChange);
    }

    public override void OnDestroyed()
    {
        Heard.Unregister();
        MessageManager.UnRegistMessage(MessageLocal.LoadingStatusChange, OnLoadingStateChange);
    }

    public void OnBattleStarted(BattleEngine engine)
    {
        if (!FindMapData()) return;
        MapDataHolder map = MapDataHolder!;
        Background.Sprite = map.SmallMapBg;
        BigBackground.Sprite = map.BigMapBg;
        Vec2 side = Vec2.One * MathF.Max(map.SmallMapRange.Width, map.SmallMapRange.Height);
        squareMapRange = new Rect(map.SmallMapRange.Centre - side * 0.5f, map.SmallMapRange.Centre + side * 0.5f);
        if (engine.GetFocusedCharacter() is { } focused && map.GetCampConfig(focused.Camp) is { } camp) Turn(camp.InitialCameraRotateAngle);
        // A map without a range has no scale, so its picture counts as a full square.
        Vec2 picture = squareMapRange.IsEmpty ? smallMapRect.Size : map.SmallMapRange.Size * (smallMapRect.Width / side.X);
        PutInCorner(picture, engine.Mode == LevelMode.OverThrowBattle);
        if (engine.Mode == LevelMode.IO) glassRoot.Object.Active = false;
        InitCampBaseInfo(engine);
        MarkPoints();

        int level = DravNetworkManager.Instance.LevelID;
        IsPart = TableMapScriptable.Get()?.GetData(level) is { } row
            && TableMapUIScriptable.Get()?.GetData(row.MapMode) is { IsSmallMap_Scale: true };
        if (IsPart) InitPartMap();
    }

    /// <summary>Updates the marks on the small map. An update can remove several marks from the list, so the loop checks that its index still exists.</summary>
    public override void OnFrame()
    {
        float waited = Clock.GameTime - lastUpdateTime;
        if (UpdateInterval >= waited) return;
        lastUpdateTime = Clock.GameTime;
        if (Engine is { } engine && engine.GetFocusedCharacter() is { } now && now != viewer) SeeAs(engine, now);
        ShowNewOnBigMap();
        for (int i = indicators.Count - 1; i >= 0; i--)
        {
            if (i < indicators.Count) indicators[i].Live()?.DoUpdate(waited);
        }
    }

    /// <summary>Keeps the player in the middle of a small map that shows only a part of the field. While the player is dead, the map does not move.</summary>
    public override void OnLateFrame()
    {
        if (!IsPart || PlayerSelfTrans.Live() is not { Object.Active: true } self || MaskMoveTrans.Live() is not { } mask) return;
        MapMoveTrans!.LocalPosition -= mask.ToLocal(self.Position);
    }

    /// <summary>Converts a position in the world to one on the small map. Positions outside the map are moved to its edge.</summary>
    public Vec2 WorldPosToSmallMapPos(Vec3 worldPos)
    {
        Rect world = squareMapRange;
        if (world.IsEmpty) return smallMapRect.Min;
        float across = Math.Clamp((worldPos.X - world.X) / world.Width, 0, 1), up = Math.Clamp((worldPos.Z - world.Y) / world.Height, 0, 1);
        return smallMapRect.At(new Vec2(across, up));
    }

    public float WorldLengthToSmallMapLength(float length) => squareMapRange.IsEmpty ? 0 : smallMapRect.Width * (length / squareMapRange.Width);

    public Vec2 WorldPosToMapPos(Vec3 worldPos, bool inBigMap) => inBigMap ? WorldPosToBigMapPos(worldPos) : WorldPosToSmallMapPos(worldPos);
    public float WorldLengthToMapLength(float length, bool inBigMap) => inBigMap ? WorldLengthToBigMapLength(length) : WorldLengthToSmallMapLength(length);

    /// <summary>Removes a mark from the small map, and returns it to its pool.</summary>
    public void RemoveIndicator(BaseIndicator indicator)
    {
        if (indicators.Remove(indicator)) indicator.Release();
    }

    /// <summary>Creates a mark that the small map updates.</summary>
    T? Add<T>(SceneObject? template = null) where T : BaseIndicator, new()
    {
        var mark = BaseIndicator.GetNew<T>(this, template);
        if (mark is null) return null;
        indicators.Add(mark);
        if (Panel_BigMap.Live() is not null) newIndicators.Add(mark);
        return mark;
    }

    bool FindMapData()
    {
        MapDataHolder = DravGame.MapDataHolder.Instance.Live();
        if (MapDataHolder is null) MDebug.Log("NoMapData");
        return MapDataHolder is not null;
    }

    /// <summary>Turns the small map. The texts on it stay upright.</summary>
    void Turn(float angle)
    {
        BgRotation = angle;
        MapRotation.LocalAngles += new Vec3(0, 0, angle);
        glassRoot.LocalRotation = MonsterCountDownRoot.LocalRotation = Quat.FromAngles(0, 0, -angle);
    }

    /// <summary>Places the small map in the lower left corner, at the same distance from both edges for any size and rotation of its picture.</summary>
    /// <param name="isHexagon">True for the field of three teams, whose picture looks the same after the turn by 60 degrees of each team.</param>
    void PutInCorner(Vec2 picture, bool isHexagon)
    {
        Vec2 size = MathF.Round(BgRotation) % 180 == 90 ? new(picture.Y, picture.X) : picture;
        ((RectPlacement)Placement).AnchoredPosition = Vec2.One * Margin + size * 0.5f;
        Right = Margin + size.X;
        PutKeyAt(new Vec2(size.X * (isHexagon ? 0.25f : 0.5f), size.Y * 0.5f));
    }

    /// <param name="corner">Upper right corner of the small map's visible part, as an offset from the middle of the whole map, in canvas units.</param>
    void PutKeyAt(Vec2 corner)
    {
        if (Placement.Find("Cap") is RectPlacement key) key.AnchoredPosition = corner;
    }

    void InitPartMap()
    {
        if (MapScale.Live() is { } scale) scale.Active = true;
        MapMoveTrans = Placement.Find("MapRotation");
        MaskMoveTrans = Placement.Find("Image_Mask");
        if (MapMoveTrans is not RectPlacement map || MaskMoveTrans is not RectPlacement mask) return;
        mask.SizeDelta = MapPartRect;
        // Moves the visible part of the map to the lower left corner of the area that the whole map would take.
        mask.AnchoredPosition = (map.Size - mask.Size) * -0.5f;
        PutKeyAt(mask.AnchoredPosition + mask.Size * 0.5f);
        map.SetParent(mask);
        map.LocalScale = Vec3.One;
        foreach (string over in new[] { "Image", "Button_BigMap" })
            if (Placement.Find(over) is { } cover) cover.LocalPosition = mask.LocalPosition;
    }
}
