using System;

namespace Engine.Ui;

/// <summary>Gives its own object its preferred size.</summary>
public sealed class SizeFitter : LayoutController
{
    public bool FitsWidth, FitsHeight;

    /// <summary>Smallest size, however small the preferred one is.</summary>
    public Vec2 Least;

    internal override void Arrange(RectPlacement rect)
    {
        if (FitsWidth) rect.Size = new Vec2(MathF.Max(Layouts.Wish(rect, true), Least.X), rect.Size.Y);
        if (FitsHeight) rect.Size = new Vec2(rect.Size.X, MathF.Max(Layouts.Wish(rect, false), Least.Y));
    }
}
