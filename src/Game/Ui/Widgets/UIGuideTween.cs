using System;
using Engine.Ui;

namespace DravGame;

/// <summary>Slides a strip of pages forward or back by one page at each call of <see cref="SetDirection"/>.</summary>
public sealed class UIGuideTween : SceneComponent
{
    const float Speed = 10;

    public RectPlacement? MoveTrans;

    Vec3 target;
    float width;

    public override void OnEnabled() => (target, width) = (MoveTrans?.AnchoredPosition3D ?? default, ((RectPlacement)Placement).Size.X);

    public void SetDirection(bool forward) => target += Vec3.Right * (forward ? -width : width);

    public override void OnFrame()
    {
        if (MoveTrans is { } strip) strip.AnchoredPosition3D = Vec3.Lerp(strip.AnchoredPosition3D, target, MathF.Min(1, Clock.FrameTime * Speed));
    }
}
