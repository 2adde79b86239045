/*
 * Provides two-dimensional vector arithmetic on an immutable value, so each operation returns a
 * new vector. Equality compares the components exactly, without tolerance. Division by zero throws
 * nothing but gives infinity or NaN, which then spreads through later results.
 */
using System;
using System.Globalization;
using System.Runtime.CompilerServices;
using static System.Runtime.CompilerServices.MethodImplOptions;

namespace Engine.Basics;

public readonly record struct Vec2(float X, float Y)
{
    public static readonly Vec2 Zero = default;
    public static readonly Vec2 One = new(1, 1);

    public float Length => MathF.Sqrt(X * X + Y * Y);
    /// <summary>
    /// Spares the square root where lengths are only compared; the other side must be squared too.
    /// </summary>
    public float SquareLength => X * X + Y * Y;

    /// <summary>Returns this vector, shortened to <paramref name="length"/> if it is longer.</summary>
    public Vec2 AtMost(float length) => Length is var own && own > length ? this * (length / own) : this;

    /// <summary>Clamps x and y separately. Where <paramref name="low"/> exceeds <paramref name="high"/>, <paramref name="low"/> wins.</summary>
    public Vec2 Within(Vec2 low, Vec2 high) => new(MathF.Max(low.X, MathF.Min(X, high.X)), MathF.Max(low.Y, MathF.Min(Y, high.Y)));

    [MethodImpl(AggressiveInlining)] public static Vec2 operator +(Vec2 a, Vec2 b) => new(a.X + b.X, a.Y + b.Y);
    [MethodImpl(AggressiveInlining)] public static Vec2 operator -(Vec2 a, Vec2 b) => new(a.X - b.X, a.Y - b.Y);
    [MethodImpl(AggressiveInlining)] public static Vec2 operator -(Vec2 a) => new(-a.X, -a.Y);
    /// <summary>
    /// Multiplies x and y separately, as for scaling by a size; Dot gives the scalar product.
    /// </summary>
    [MethodImpl(AggressiveInlining)] public static Vec2 operator *(Vec2 a, Vec2 b) => new(a.X * b.X, a.Y * b.Y);
    [MethodImpl(AggressiveInlining)] public static Vec2 operator *(Vec2 a, float f) => new(a.X * f, a.Y * f);
    [MethodImpl(AggressiveInlining)] public static Vec2 operator *(float f, Vec2 a) => new(a.X * f, a.Y * f);
    [MethodImpl(AggressiveInlining)] public static Vec2 operator /(Vec2 a, float f) => new(a.X / f, a.Y / f);

    [MethodImpl(AggressiveInlining)] public static float Dot(Vec2 a, Vec2 b) => a.X * b.X + a.Y * b.Y;
    public static float Distance(Vec2 a, Vec2 b) => (a - b).Length;
    /// <summary>
    /// The factor is clamped, so it never extrapolates: 1.5 acts as 1.
    /// </summary>
    public static Vec2 Lerp(Vec2 from, Vec2 to, float factor) => from + (to - from) * Math.Clamp(factor, 0, 1);

    /// <summary>
    /// Implicit because nothing is lost; the way back drops z and is explicit. Mixed sums of Vec2
    /// and Vec3 therefore compile and yield a Vec3.
    /// </summary>
    public static implicit operator Vec3(Vec2 v) => new(v.X, v.Y, 0);

    /// <summary>
    /// The invariant culture keeps the decimal point on every system, as in "1.5 2".
    /// </summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{X} {Y}");
}
