using System;

namespace Engine.Ui;

/// <summary>Gives its own object the preferred size, such as the size of its text.</summary>
public sealed class SizeFitter : LayoutController
{
    public bool FitsWidth, FitsHeight;

    /// <summary>Smallest width and height that the object gets, in units of the canvas, however small its preferred size is.</summary>
    public Vec2 Least;

    internal override void Arrange(RectPlacement rect)
    {
        if (FitsWidth) rect.Size = new Vec2(MathF.Max(Layouts.Wish(rect, true), Least.X), rect.Size.Y);
        if (FitsHeight) rect.Size = new Vec2(rect.Size.X, MathF.Max(Layouts.Wish(rect, false), Least.Y));
    }
}
