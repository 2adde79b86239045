using System;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>Colours the widget of its object with a vertical gradient.</summary>
public sealed class Gradient : CornerEffect
{
    public Colour topColor = Colour.White, bottomColor = Colour.White;

    public void Set(Colour top, Colour bottom) => (topColor, bottomColor) = (top, bottom);

    public override void Apply(Span<Corner> corners, Widget widget)
    {
        Rect area = widget.Rect;
        foreach (ref Corner corner in corners)
        {
            float height = area.Height > 0 ? (corner.Point.Y - area.Y) / area.Height : 0;
            corner.Colour = (Colour.Lerp(bottomColor, topColor, height) * widget.Colour).Packed;
        }
    }
}
