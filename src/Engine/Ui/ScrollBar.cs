using System;

namespace Engine.Ui;

/// <summary>
/// A scroll bar for a vertical list. It shows which part of the list is seen, and scrolls to the point where it is pressed. Hidden while
/// the whole list is seen.
/// </summary>
public sealed class ScrollBar : SceneComponent, IPointerDown, IDrag
{
    /// <summary>Smallest length of the knob in units of the canvas, so that a finger can hit it.</summary>
    const float SmallestKnob = 24;

    public ScrollView? View;

    /// <summary>The part of the bar that shows where the visible part of the list lies.</summary>
    public RectPlacement? Knob;

    float share;

    public override void OnEnabled()
    {
        View.Live()?.OnChanged.Add(Show);
        Show(default);
    }

    public override void OnDisabled() => View.Live()?.OnChanged.Remove(Show);

    public void OnPointerDown(PointerEvent e) => MoveTo(e);
    public void OnDrag(PointerEvent e) => MoveTo(e);

    void Show(Vec2 position)
    {
        if (View.Live() is not { } view || Knob.Live() is not { } knob) return;
        float seen = view.SeenShare.Y, height = ((RectPlacement)Placement).Size.Y;
        share = MathF.Max(seen, MathF.Min(1, SmallestKnob / MathF.Max(height, 1)));
        float start = Math.Clamp(view.VerticalPosition, 0, 1) * (1 - share);
        foreach (var widget in Object.AllBelow<Widget>()) widget.Draws = seen < 1;
        knob.AnchorMin = new Vec2(0, start);
        knob.AnchorMax = new Vec2(1, start + share);
    }

    /// <summary>Scrolls so that the middle of the knob follows the pointer.</summary>
    void MoveTo(PointerEvent e)
    {
        var bar = (RectPlacement)Placement;
        if (share >= 1 || View.Live() is not { } view || Canvas.ToLocal(bar, e.Position, e.Camera) is not { } point) return;
        float at = (point.Y - bar.Rect.Y) / bar.Rect.Height;
        view.VerticalPosition = Math.Clamp((at - share / 2) / (1 - share), 0, 1);
    }
}
