using System;

namespace Engine.Visuals;

/// <summary>Draws a line through two or more points.</summary>
public sealed class LineView : Drawable
{
    public const int MostPoints = 64;

    public Vec3[] Points = [Vec3.Zero, Vec3.Forward];

    /// <summary>Whether the points of the line are in world space; otherwise they move with the object.</summary>
    public bool IsInWorld = true;

    public float Width = 0.1f;

    /// <summary>Width of the line at its end, in world units; null for the same as at its start.</summary>
    public float? EndWidth;
    public Colour? EndColour;
    public Sprite? Sprite;

    Vec3[] drawn = [];
    int count = MostPoints;

    /// <summary>Number of points of the line. Changing it keeps the points that stay; new ones are zero.</summary>
    public int Count
    {
        get => Math.Min(count, Points.Length);
        set
        {
            int old = Count;
            count = Math.Clamp(value, 0, MostPoints);
            if (count > Points.Length) Array.Resize(ref Points, count);
            if (count > old) Array.Clear(Points, old, count - old);
        }
    }

    public void SetPoint(int number, Vec3 point)
    {
        if (number < 0 || number >= MostPoints) return;
        if (number >= Count) Count = number + 1;
        Points[number] = point;
    }

    internal override bool Measure(out Vec3 centre, out float radius)
    {
        if (drawn.Length < Points.Length) drawn = new Vec3[Points.Length];
        for (int i = 0; i < Count; i++) drawn[i] = IsInWorld ? Points[i] : Placement.ToWorld(Points[i]);
        return Ribbon.Measure(drawn.AsSpan(0, Count), MathF.Max(Width, EndWidth ?? 0), out centre, out radius);
    }

    internal override void Write(QuadWriter quads)
    {
        Colour tint = Material.Live()?.Colour ?? Basics.Colour.White;
        Ribbon.Write(quads, Picture(Sprite), drawn.AsSpan(0, Count), Width, EndWidth ?? Width, tint * Colour, tint * (EndColour ?? Colour), AddsLight);
    }
}
