using System;
using Engine.Content;

namespace Engine.Ui;

/// <summary>Shows a part of a larger content, which can be dragged. Past its ends the content gives way and springs back.</summary>
public class ScrollView : SceneComponent, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IScroll
{
    /// <summary>Distance past an end, in canvas units, that counts as a rounding error. Moving the content back would cause the next one.</summary>
    const float Rounding = 0.01f;

    public RectPlacement? Content;

    /// <summary>The area in which the content is seen; null for the view's own rectangle.</summary>
    public RectPlacement? Viewport;

    public bool IsHorizontal, IsVertical = true;

    /// <summary>Whether the content glides on after the finger has left it.</summary>
    public bool Glides = true;

    /// <summary>Whether the content springs back at its ends instead of stopping hard.</summary>
    public bool Springs = true;

    /// <summary>Units of the canvas by which the content moves for each notch of the mouse wheel.</summary>
    public float WheelStep = 60;

    /// <summary>Called with the new <see cref="Position"/>, also when the content has grown or shrunk.</summary>
    public Listeners<Vec2> OnChanged = new();

    /// <summary>Speed of the content in units of the canvas a second.</summary>
    [NotSaved] public Vec2 Velocity;

    bool isDragged;
    Vec2 grabbed, startedAt, last, lastSeen;

    /// <summary>Which part of the content is seen: 0 0 is its lower left end, 1 1 its upper right end.</summary>
    public Vec2 Position
    {
        get
        {
            if (!Measure(out Rect view, out Rect content)) return Vec2.Zero;
            return new Vec2(
                Share(view.X - content.X, content.Width - view.Width), Share(view.Y - content.Y, content.Height - view.Height));
        }
        set
        {
            if (!Measure(out Rect view, out Rect content)) return;
            MoveBy(new Vec2(
                view.X - content.X - value.X * MathF.Max(0, content.Width - view.Width),
                view.Y - content.Y - value.Y * MathF.Max(0, content.Height - view.Height)));
            Velocity = Vec2.Zero;
        }
    }

    /// <summary>Visible fractions of the content's width and height.</summary>
    public Vec2 SeenShare => Measure(out Rect view, out Rect content)
        ? new Vec2(MathF.Min(1, view.Width / MathF.Max(content.Width, 1)), MathF.Min(1, view.Height / MathF.Max(content.Height, 1))) : Vec2.One;

    public float HorizontalPosition
    {
        get => Position.X;
        set => Position = Position with { X = value };
    }

    public float VerticalPosition
    {
        get => Position.Y;
        set => Position = Position with { Y = value };
    }

    /// <summary>Scrolls just far enough to show all of a part of the content.</summary>
    public void Reveal(RectPlacement part)
    {
        if (View is not { } window) return;
        Rect view = window.Rect;
        Vec2 low = (Vec2)window.ToLocal(part.WorldCorner(0)), high = (Vec2)window.ToLocal(part.WorldCorner(2));
        MoveBy(new Vec2(Into(view.X, view.MaxX, low.X, high.X), Into(view.Y, view.MaxY, low.Y, high.Y)));
        MoveBy(Over());
        Velocity = Vec2.Zero;
    }

    public virtual void OnPotentialDrag(PointerEvent e)
    {
        Velocity = Vec2.Zero;
        Vec2 seen = SeenShare;
        e.DragDirections = new Vec2(IsHorizontal && seen.X < 1 ? 1 : 0, IsVertical && seen.Y < 1 ? 1 : 0);
    }

    public virtual void OnBeginDrag(PointerEvent e)
    {
        if (Content.Live() is not { } content || Point(e) is not { } point) return;
        isDragged = true;
        grabbed = point;
        startedAt = content.AnchoredPosition;
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (!isDragged || Content.Live() is not { } content || Point(e) is not { } point) return;
        Vec2 way = point - grabbed;
        MoveBy(startedAt + way - content.AnchoredPosition);
        Vec2 over = Over();
        if (!Springs) MoveBy(over);
        else if (Measure(out Rect view, out _)) MoveBy(new Vec2(GivenWay(over.X, view.Width), GivenWay(over.Y, view.Height)));
    }

    public virtual void OnEndDrag(PointerEvent e) => isDragged = false;

    public virtual void OnScroll(PointerEvent e)
    {
        float step = -e.Scroll * WheelStep;
        MoveBy(IsVertical ? new Vec2(0, step) : new Vec2(-step, 0));
        MoveBy(Over());
    }

    public override void OnDisabled()
    {
        isDragged = false;
        Velocity = Vec2.Zero;
    }

    public override void OnLateFrame()
    {
        float seconds = Clock.RealFrameTime;
        if (Content.Live() is not { } content || seconds <= 0) return;
        if (isDragged) Velocity = Vec2.Lerp(Velocity, (content.AnchoredPosition - last) / seconds, seconds * 10);
        else
        {
            Vec2 over = Over();
            if (over.Length > Rounding)
            {
                Velocity = Vec2.Zero;
                MoveBy(over.Length < 0.5f || !Springs ? over : over * (1 - MathF.Exp(-12 * seconds)));
            }
            else if (Velocity != Vec2.Zero)
            {
                Velocity *= Glides ? MathF.Pow(0.135f, seconds) : 0;
                if (Velocity.Length < 1) Velocity = Vec2.Zero;
                MoveBy(Velocity * seconds);
            }
        }
        Vec2 seen = SeenShare;
        if (content.AnchoredPosition != last || seen != lastSeen) OnChanged.Call(Position);
        (last, lastSeen) = (content.AnchoredPosition, seen);
    }

    RectPlacement? View => Viewport.Live() ?? Object.Placement as RectPlacement;

    Vec2? Point(PointerEvent e) => View is { } view ? Canvas.ToLocal(view, e.Position, e.Camera) : null;

    void MoveBy(Vec2 way)
    {
        if (Content.Live() is { } content) content.AnchoredPosition += new Vec2(IsHorizontal ? way.X : 0, IsVertical ? way.Y : 0);
    }

    /// <summary>Finds the visible area and the content, both in the viewport's coordinates. False if one of them is missing.</summary>
    bool Measure(out Rect view, out Rect content)
    {
        view = content = default;
        if (View is not { } window || Content.Live() is not { } moved) return false;
        view = window.Rect;
        content = new Rect((Vec2)window.ToLocal(moved.WorldCorner(0)), (Vec2)window.ToLocal(moved.WorldCorner(2)));
        return true;
    }

    /// <summary>
    /// Returns how far content that was pulled past its ends has to move back until it fills the view. Content smaller than the view goes to its upper left.
    /// </summary>
    Vec2 Over()
    {
        if (!Measure(out Rect view, out Rect content)) return Vec2.Zero;
        float x = content.X > view.X || content.Width <= view.Width ? view.X - content.X : MathF.Max(0, view.MaxX - content.MaxX);
        float y = content.MaxY < view.MaxY || content.Height <= view.Height ? view.MaxY - content.MaxY : MathF.Min(0, view.Y - content.Y);
        return new Vec2(IsHorizontal ? x : 0, IsVertical ? y : 0);
    }

    /// <summary>Returns how far content that is pulled past its end stays behind the pointer. The further it is pulled, the less it follows.</summary>
    static float GivenWay(float over, float size)
    {
        float far = MathF.Abs(over);
        if (far == 0 || size <= 0) return 0;
        float follows = (1 - 1 / (far * 0.55f / size + 1)) * size;
        return MathF.Sign(over) * (far - follows);
    }

    static float Into(float from, float to, float low, float high) => low < from ? from - low : high > to ? to - high : 0;

    static float Share(float before, float hidden) => hidden > 0.01f ? before / hidden : 0;
}
