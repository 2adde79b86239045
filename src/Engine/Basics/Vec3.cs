using System;
using System.Globalization;
using System.Runtime.CompilerServices;
using static System.Runtime.CompilerServices.MethodImplOptions;

namespace Engine.Basics;

/// <summary>A point or direction: x to the right, y up, z forward.</summary>
public readonly record struct Vec3(float X, float Y, float Z)
{
    public static readonly Vec3 Zero = default;
    public static readonly Vec3 One = new(1, 1, 1);
    public static readonly Vec3 Up = new(0, 1, 0);
    public static readonly Vec3 Right = new(1, 0, 0);
    public static readonly Vec3 Forward = new(0, 0, 1);

    public float Length => MathF.Sqrt(X * X + Y * Y + Z * Z);
    public float SquareLength => X * X + Y * Y + Z * Z;

    /// <summary>This vector with length 1; the zero vector stays zero.</summary>
    public Vec3 Normalized
    {
        get
        {
            float length = Length;
            return length > 0 ? new Vec3(X / length, Y / length, Z / length) : Zero;
        }
    }

    public float this[int axis] => axis == 0 ? X : axis == 1 ? Y : Z;

    [MethodImpl(AggressiveInlining)] public static Vec3 operator +(Vec3 a, Vec3 b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);
    [MethodImpl(AggressiveInlining)] public static Vec3 operator -(Vec3 a, Vec3 b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);
    [MethodImpl(AggressiveInlining)] public static Vec3 operator -(Vec3 a) => new(-a.X, -a.Y, -a.Z);
    [MethodImpl(AggressiveInlining)] public static Vec3 operator *(Vec3 a, Vec3 b) => new(a.X * b.X, a.Y * b.Y, a.Z * b.Z);
    [MethodImpl(AggressiveInlining)] public static Vec3 operator *(Vec3 a, float f) => new(a.X * f, a.Y * f, a.Z * f);
    [MethodImpl(AggressiveInlining)] public static Vec3 operator *(float f, Vec3 a) => new(a.X * f, a.Y * f, a.Z * f);
    [MethodImpl(AggressiveInlining)] public static Vec3 operator /(Vec3 a, float f) => new(a.X / f, a.Y / f, a.Z / f);

    [MethodImpl(AggressiveInlining)] public static float Dot(Vec3 a, Vec3 b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;

    [MethodImpl(AggressiveInlining)]
    public static Vec3 Cross(Vec3 a, Vec3 b) =>
        new(a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X);

    /// <summary>Returns the smaller x, the smaller y and the smaller z of two vectors.</summary>
    public static Vec3 Min(Vec3 a, Vec3 b) => new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Min(a.Z, b.Z));
    public static Vec3 Max(Vec3 a, Vec3 b) => new(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y), MathF.Max(a.Z, b.Z));

    public static float Distance(Vec3 a, Vec3 b) => (a - b).Length;

    public static Vec3 Lerp(Vec3 from, Vec3 to, float factor) => from + (to - from) * Math.Clamp(factor, 0, 1);

    /// <summary>Returns the angle between two vectors in degrees, 0 to 180; 0 if one of them is zero.</summary>
    public static float Angle(Vec3 a, Vec3 b)
    {
        float lengths = MathF.Sqrt(a.SquareLength * b.SquareLength);
        return lengths > 0 ? (float)(ExactMath.Acos(Dot(a, b) / lengths) * (180 / ExactMath.Pi)) : 0;
    }

    /// <summary>
    /// Turns <paramref name="from"/> toward <paramref name="to"/> and adapts its length, each by no more than its limit. Toward the
    /// zero vector only the length changes, and it ends at exactly zero.
    /// </summary>
    public static Vec3 RotateTowards(Vec3 from, Vec3 to, float maxRadians, float maxLength)
    {
        float fromLength = from.Length, toLength = to.Length;
        float length = fromLength + Math.Clamp(toLength - fromLength, -maxLength, maxLength);
        if (length <= 0) return Zero;
        if (fromLength <= 0) return to / toLength * length;
        Vec3 a = from / fromLength;
        if (toLength <= 0) return a * length;
        Vec3 b = to / toLength;
        double angle = ExactMath.Acos(Dot(a, b));
        if (angle <= maxRadians) return b * length;
        Vec3 side = (b - a * Dot(a, b)).Normalized;
        if (side == Zero) side = Cross(a, MathF.Abs(a.Y) < 0.9f ? Up : Right).Normalized;
        return (a * (float)ExactMath.Cos(maxRadians) + side * (float)ExactMath.Sin(maxRadians)) * length;
    }

    public static explicit operator Vec2(Vec3 v) => new(v.X, v.Y);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{X} {Y} {Z}");
}
