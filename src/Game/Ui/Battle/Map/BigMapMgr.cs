using System;
using System.Collections.Generic;
using DravGame;
using DravGame.Framework;
using Engine.Input;
using Engine.Ui;
using Engine.Visuals;
using Wendar;

namespace SmallMap;

/// <summary>
/// The map over the whole screen, with a copy of each mark of the small map. A tap marks a spot for the player, and in survival matches for the team.
/// </summary>
[FrameOrder(-1)]
public sealed class BigMapMgr : SceneComponent
{
    const int BackIn = 5224;

    /// <summary>Zoom of the large map when it was last closed; zero if it was never open.</summary>
    static Vec3 lastScale;
    /// <summary>Position of the large map when it was last closed.</summary>
    static Vec2 lastPos;

    static TwoFingersScale? scaleComp;

    public Image Image_MapBg = null!;

    /// <summary>Parent of the marks on the large map. It lies on the picture of the map and turns with it.</summary>
    public Placement IndicatorRoot = null!;

    public Button ButtonClose = null!, ButtonMarkCancel = null!, ButtonTryCenter = null!;

    [Saved] TwoFingersScale view = null!;

    /// <summary>Label with the seconds until a fallen player is back, because the large map covers the panel that usually shows them.</summary>
    [Saved] SceneObject backIn = null!;

    readonly List<BaseIndicator> marks = [];
    Rect world;

    /// <summary>Seconds until the fallen player is back, as the label shows them; below 0 while the label is hidden, null before the first frame.</summary>
    int? shownSeconds;

    /// <summary>Position of the finger in the last frame, in pixels; only used while a single finger touches the map.</summary>
    Vec2 fingerAt;

    static BigMapMgr() => StaticState.OnReset(static () => (lastScale, lastPos, scaleComp) = (default, default, null));

    public static Vec3 CurScale => scaleComp.Live()?.CurScale ?? Vec3.One;

    /// <summary>Scale for marks that keep their size on the screen when the large map is zoomed.</summary>
    public static Vec3 NormalScale => CurScale is var scale ? new Vec3(Inverse(scale.X), Inverse(scale.Y), Inverse(scale.Z)) : default;

    /// <param name="rect">The square of the world that the large map's picture shows.</param>
    /// <param name="scale">Size of the large map's picture for one world unit, in canvas units.</param>
    public void InitBigMap(Sprite? background, Rect rect, float rotationZ, float scale)
    {
        world = rect;
        scaleComp = view;
        Image_MapBg.Sprite = background;
        var picture = (RectPlacement)Image_MapBg.Placement;
        picture.SizeDelta = rect.Size * scale;
        picture.LocalRotation = IndicatorRoot.LocalRotation = Quat.FromAngles(0, 0, rotationZ);
        view.Init();
        if (lastScale != Vec3.Zero)
        {
            view.CurScale = lastScale;
            view.content.AnchoredPosition = lastPos;
        }
        view.onClick = OnClickMap;
        ButtonClose.OnClick.Add(OnClickClose);
        ButtonMarkCancel.OnClick.Add(static () => MainUI.SendOutboundFrame(FrameCommands.ClearMapMark()));
        // Viewers see the mark of the player whom they follow, but cannot remove it.
        ButtonMarkCancel.Object.Active = !BattlePanel.IsWatched;
        ButtonTryCenter.OnClick.Add(OnTryCenter);
        SoundAdaptor.LetKeysClick(Object);
    }

    public override void OnDestroyed() => (lastScale, lastPos) = (view.CurScale, view.content.AnchoredPosition);

    public override void OnFrame()
    {
        Drag();
        for (int i = 0; i < marks.Count; i++) marks[i].Live()?.DoUpdate(Clock.FrameTime);
        int seconds = BattleEngine.Current is { } match ? BattlePanel.SecondsUntilBack(match.MyPlayerIndex) : -1;
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        backIn.Active = seconds >= 0;
        if (seconds >= 0) backIn.Below<Text>()!.Content = $"{StringMgr.GetStrByID(eStringTypeEnum.UI, BackIn)} {seconds}";
    }

    public Vec2 WorldPosToBigMapPos(Vec3 worldPos) => world.IsEmpty ? Image_MapBg.Rect.Min : Image_MapBg.Rect.At(new Vec2(
        Math.Clamp((worldPos.X - world.X) / world.Width, 0, 1), Math.Clamp((worldPos.Z - world.Y) / world.Height, 0, 1)));

    public Vec2 BigMapPosToWorldPos(Vec2 place)
    {
        Rect picture = Image_MapBg.Rect;
        return picture.IsEmpty ? world.Min : world.At(new Vec2(
            Math.Clamp((place.X - picture.X) / picture.Width, 0, 1), Math.Clamp((place.Y - picture.Y) / picture.Height, 0, 1)));
    }

    /// <summary>Adds a mark, and puts it in its place at once: its own first frame is the next one, and until then it would lie in the middle of the map.</summary>
    public void AddIndicator(BaseIndicator indicator)
    {
        marks.Add(indicator);
        indicator.OnFrame();
        indicator.DoUpdate(0);
    }

    public void Repaint()
    {
        foreach (BaseIndicator mark in marks) mark.Live()?.Repaint();
    }

    /// <summary>Sends the tapped spot as the player's mark. The mark appears when the match has confirmed it.</summary>
    void OnClickMap(CameraView? camera, Vec2 pixels)
    {
        if (Canvas.ToLocal((RectPlacement)Image_MapBg.Placement, pixels, camera) is not { } place) return;
        Vec2 spot = BigMapPosToWorldPos(place);
        MainUI.SendOutboundFrame(FrameCommands.SetMapMark(new Vec3(spot.X, 0, spot.Y)));
    }

    /// <summary>
    /// Moves the large map with the finger, in steps of one pixel: first sideways, then up or down. The view refuses each step that would leave a part of it
    /// empty. With such small steps the map still reaches its edge, and slides along it.
    /// </summary>
    void Drag()
    {
        if (Controls.Touches.Count != 1) return;
        Touch finger = Controls.Touches[0];
        if (finger.Phase == TouchPhase.Moved)
        {
            view.TryDrag(fingerAt);
            Vec2 way = finger.Position - fingerAt;
            for (int i = (int)MathF.Abs(way.X); i > 0; i--) view.TryDrag(fingerAt += new Vec2(MathF.Sign(way.X), 0));
            for (int i = (int)MathF.Abs(way.Y); i > 0; i--) view.TryDrag(fingerAt += new Vec2(0, MathF.Sign(way.Y)));
        }
        fingerAt = finger.Position;
    }

    void OnTryCenter()
    {
        if (marks.Find(static mark => mark is CharacterIndicator { Character.IsMainChar: true }) is not { } own) return;
        Vec2 way = Canvas.PixelsOf(view.Object) - Canvas.PixelsOf(own.Object);
        Vec2 target = view.content.AnchoredPosition + way / (Canvas.Of(Placement)?.Top.Scale ?? 1);
        // If the hero is near the edge of the map, the hero cannot be moved to the middle: a part of the view would stay empty.
        Vec2 room = (view.content.Size * CurScale.X - ((RectPlacement)view.Placement).Size) / 2;
        view.TryMovePointCenter(new Vec2(Clamp(target.X, room.X), Clamp(target.Y, room.Y)));

        static float Clamp(float value, float room) => room <= 0 ? 0 : Math.Clamp(value, -room, room);
    }

    static float Inverse(float scale) => scale == 0 ? 0 : 1 / scale;

    public void OnClickClose() => Object.Destroy();
}
