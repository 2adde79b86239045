using System;

namespace Engine.Basics;

/// <summary>A rectangle by its lower left corner and its size.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public Rect(Vec2 min, Vec2 max) : this(min.X, min.Y, max.X - min.X, max.Y - min.Y) { }

    /// <summary>Returns the smallest rectangle that contains all points.</summary>
    public static Rect Around(ReadOnlySpan<Vec2> points)
    {
        Vec2 min = new(float.MaxValue, float.MaxValue), max = -min;
        foreach (var point in points)
        {
            min = new Vec2(MathF.Min(min.X, point.X), MathF.Min(min.Y, point.Y));
            max = new Vec2(MathF.Max(max.X, point.X), MathF.Max(max.Y, point.Y));
        }
        return new Rect(min, max);
    }

    /// <summary>A rectangle so large that it clips nothing.</summary>
    public static readonly Rect Endless = new(-1e30f, -1e30f, 2e30f, 2e30f);

    public static readonly Rect Unit = new(0, 0, 1, 1);

    public float MaxX => X + Width;
    public float MaxY => Y + Height;
    public Vec2 Min => new(X, Y);
    public Vec2 Max => new(MaxX, MaxY);
    public Vec2 Size => new(Width, Height);
    public Vec2 Centre => new(X + Width / 2, Y + Height / 2);
    public bool IsEmpty => Width <= 0 || Height <= 0;

    /// <summary>Whether a point lies in the rectangle. The lower and left edges count as inside, the upper and right ones do not.</summary>
    public bool Contains(Vec2 point) => point.X >= X && point.X < MaxX && point.Y >= Y && point.Y < MaxY;

    public bool Overlaps(Rect other) => X < other.MaxX && other.X < MaxX && Y < other.MaxY && other.Y < MaxY;

    /// <summary>Returns the intersection of both rectangles; empty where they do not overlap.</summary>
    public Rect Common(Rect other) => new(
        new Vec2(MathF.Max(X, other.X), MathF.Max(Y, other.Y)),
        new Vec2(MathF.Min(MaxX, other.MaxX), MathF.Min(MaxY, other.MaxY)));

    /// <summary>Returns the point at a fraction of the rectangle's size: 0 0 is the lower left, 1 1 the upper right corner.</summary>
    public Vec2 At(Vec2 share) => Min + Size * share;

    public override string ToString() => $"{Min} {Size}";
}
