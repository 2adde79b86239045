namespace Engine.Ui;

/// <summary>Gives its own object the size that it would like to have.</summary>
public sealed class SizeFitter : LayoutController
{
    public bool FitsWidth, FitsHeight;

    internal override void Arrange(RectPlacement rect)
    {
        if (FitsWidth) rect.Size = new Vec2(Layouts.Wish(rect, true), rect.Size.Y);
        if (FitsHeight) rect.Size = new Vec2(rect.Size.X, Layouts.Wish(rect, false));
    }
}
