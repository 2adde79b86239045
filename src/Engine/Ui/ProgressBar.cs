using System;
using Engine.Motion;

namespace Engine.Ui;

/// <summary>A bar that is filled from the left, or from the right, as far as its value says.</summary>
public sealed class ProgressBar : SceneComponent
{
    const float Seconds = 0.2f;

    /// <summary>Image that fills the bar up to its value.</summary>
    public Image? Filled;

    public bool FillsBackward;

    [Saved] float value;
    float shown;
    Tween? moving;

    /// <summary>Value from 0 to 1. The bar moves smoothly to a new value.</summary>
    public float Value
    {
        get => value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (value == this.value) return;
            this.value = value;
            moving?.Stop();
            if (IsOn) moving = Tween.Start(this, shown, value, Seconds, Ease.Out, Show);
            else Show(value);
        }
    }

    public override void OnEnabled() => Show(value);

    public override void OnDisabled() => moving?.Stop();

    void Show(float share)
    {
        shown = share;
        if (Filled.Live() is not { Placement: RectPlacement filled } image) return;
        image.Draws = share > 0;
        filled.AnchorMin = new Vec2(FillsBackward ? 1 - share : 0, 0);
        filled.AnchorMax = new Vec2(FillsBackward ? 1 : share, 1);
    }
}
