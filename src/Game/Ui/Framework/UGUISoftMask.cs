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

    /// <summary>
    /// Opacity of a corner of the widget's mesh, by its distance from the widget's upper or lower edge in canvas units: 1 up to a distance of 1, then 1 divided
    /// by the distance.
    /// </summary>
    public static float Alpha(float distance) => MathF.Round(255 / MathF.Max(distance, 1)) / 255;
}
