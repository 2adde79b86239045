using System;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>Fades the widget of its object near the upper and lower edge.</summary>
public sealed class UGUISoftMask : CornerEffect
{
    const float Reach = 5;

    public override void Apply(Span<Corner> corners, Widget widget)
    {
        Rect area = widget.Extent;
        foreach (ref Corner corner in corners)
        {
            float distance = MathF.Min(MathF.Abs(corner.Point.Y - area.Y), MathF.Abs(corner.Point.Y - area.MaxY));
            if (distance < Reach) corner.Colour = Colour.FromPacked(corner.Colour).WithAlpha(Alpha(distance)).Packed;
        }
    }

    /// <summary>Opacity of the widget at a distance from its edge, in canvas units: 1 at the edge itself, less further inside.</summary>
    public static float Alpha(float distance) => MathF.Round(255 / MathF.Max(distance, 1)) / 255;
}
