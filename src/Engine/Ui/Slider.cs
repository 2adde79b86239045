using System;
using Engine.Content;

namespace Engine.Ui;

/// <summary>A slider for a number, from left to right or upward.</summary>
public class Slider : SceneComponent, IPointerDown, IDrag
{
    public Listeners<float> OnChanged = new();

    /// <summary>Rectangle that reaches from the beginning of the slider to the chosen value.</summary>
    public RectPlacement? Filled;

    /// <summary>Knob of the slider, which stands at the chosen value.</summary>
    public RectPlacement? Knob;

    public bool IsVertical, IsWhole, IsLocked;
    public float Min, Max = 1;

    [Saved] float value;

    /// <summary>The chosen number. Setting it calls <see cref="OnChanged"/>; <see cref="SetQuietly"/> does not.</summary>
    public float Value
    {
        get => value;
        set => Set(value, true);
    }

    public float Share => Max > Min ? (value - Min) / (Max - Min) : 0;

    public void SetQuietly(float value) => Set(value, false);

    public override void OnEnabled() => Show();

    public virtual void OnPointerDown(PointerEvent e) => Follow(e);
    public virtual void OnDrag(PointerEvent e) => Follow(e);

    void Follow(PointerEvent e)
    {
        if (IsLocked || Object.Placement is not RectPlacement rect || Canvas.ToLocal(rect, e.Position, e.Camera) is not { } at) return;
        Rect bar = rect.Rect;
        if (bar.IsEmpty) return;
        Value = Min + (Max - Min) * (IsVertical ? (at.Y - bar.Y) / bar.Height : (at.X - bar.X) / bar.Width);
    }

    void Set(float now, bool tells)
    {
        if (IsWhole) now = MathF.Round(now);
        now = Math.Clamp(now, MathF.Min(Min, Max), MathF.Max(Min, Max));
        if (now == value) return;
        value = now;
        Show();
        if (tells) OnChanged.Call(now);
    }

    void Show()
    {
        Vec2 at = IsVertical ? new Vec2(1, Share) : new Vec2(Share, 1);
        if (Filled.Live() is { } filled)
        {
            filled.AnchorMin = Vec2.Zero;
            filled.AnchorMax = at;
        }
        if (Knob.Live() is not { } knob) return;
        knob.AnchorMin = IsVertical ? new Vec2(0, Share) : new Vec2(Share, 0);
        knob.AnchorMax = at;
    }
}
