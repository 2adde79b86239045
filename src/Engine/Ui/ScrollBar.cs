using System;

namespace Engine.Ui;

/// <summary>Shows beside an upright list which part of it is seen, and takes the list to where it is pressed. Gone while all of it is seen.</summary>
public sealed class ScrollBar : SceneComponent, IPointerDown, IDrag
{
    /// <summary>Smallest length of the knob, so that a hand can hit it.</summary>
    const float SmallestKnob = 24;

    public ScrollView? View;

    /// <summary>Stands where the seen part lies.</summary>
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

    /// <summary>The middle of the knob follows the pointer.</summary>
    void MoveTo(PointerEvent e)
    {
        var bar = (RectPlacement)Placement;
        if (share >= 1 || View.Live() is not { } view || Canvas.ToLocal(bar, e.Position, e.Camera) is not { } point) return;
        float at = (point.Y - bar.Rect.Y) / bar.Rect.Height;
        view.VerticalPosition = Math.Clamp((at - share / 2) / (1 - share), 0, 1);
    }
}
