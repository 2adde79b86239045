using System;

namespace Engine.Ui;

/// <summary>Shows beside an upright list which part of it is seen. Gone while all of it is.</summary>
public sealed class ScrollBar : SceneComponent
{
    public ScrollView? View;

    /// <summary>Stands where the seen part lies.</summary>
    public RectPlacement? Knob;

    public override void OnEnabled()
    {
        View.Live()?.OnChanged.Add(Show);
        Show(default);
    }

    public override void OnDisabled() => View.Live()?.OnChanged.Remove(Show);

    void Show(Vec2 position)
    {
        if (View.Live() is not { } view || Knob.Live() is not { } knob) return;
        float share = view.SeenShare.Y, start = Math.Clamp(view.VerticalPosition, 0, 1) * (1 - share);
        foreach (var widget in Object.AllBelow<Widget>()) widget.Draws = share < 1;
        knob.AnchorMin = new Vec2(0, start);
        knob.AnchorMax = new Vec2(1, start + share);
    }
}
