using System;
using System.Runtime.CompilerServices;
using static System.Runtime.CompilerServices.MethodImplOptions;

namespace Engine.Basics;

/// <summary>
/// An affine transformation: three axes and an origin. A point goes to Origin + X·x + Y·y + Z·z. It holds no perspective: back ends compute projections.
/// </summary>
public readonly record struct Matrix(Vec3 AxisX, Vec3 AxisY, Vec3 AxisZ, Vec3 Origin)
{
    public static readonly Matrix Identity = new(Vec3.Right, Vec3.Up, Vec3.Forward, Vec3.Zero);

    public override string ToString() => $"{AxisX}, {AxisY}, {AxisZ}, {Origin}";

    public static Matrix From(Vec3 position, Quat rotation, Vec3 scale) => new(
        rotation * new Vec3(scale.X, 0, 0), rotation * new Vec3(0, scale.Y, 0), rotation * new Vec3(0, 0, scale.Z),
        position);

    [MethodImpl(AggressiveInlining)]
    public Vec3 Point(Vec3 p) => new(
        AxisX.X * p.X + AxisY.X * p.Y + AxisZ.X * p.Z + Origin.X,
        AxisX.Y * p.X + AxisY.Y * p.Y + AxisZ.Y * p.Z + Origin.Y,
        AxisX.Z * p.X + AxisY.Z * p.Y + AxisZ.Z * p.Z + Origin.Z);

    [MethodImpl(AggressiveInlining)]
    public Vec3 Direction(Vec3 d) => new(
        AxisX.X * d.X + AxisY.X * d.Y + AxisZ.X * d.Z,
        AxisX.Y * d.X + AxisY.Y * d.Y + AxisZ.Y * d.Z,
        AxisX.Z * d.X + AxisY.Z * d.Y + AxisZ.Z * d.Z);

    /// <summary>Transforms a surface normal, which stays perpendicular to a stretched surface. The result has length 1.</summary>
    public Vec3 Normal(Vec3 n) =>
        (Vec3.Cross(AxisY, AxisZ) * n.X + Vec3.Cross(AxisZ, AxisX) * n.Y + Vec3.Cross(AxisX, AxisY) * n.Z).Normalized;

    /// <summary>Combines two transformations: first <paramref name="b"/>, then <paramref name="a"/>.</summary>
    [MethodImpl(AggressiveInlining)]
    public static Matrix operator *(Matrix a, Matrix b) =>
        new(a.Direction(b.AxisX), a.Direction(b.AxisY), a.Direction(b.AxisZ), a.Point(b.Origin));

    /// <summary>The inverse transformation. All zero, never NaN, for a flat matrix, which has no inverse.</summary>
    public Matrix Inverse
    {
        get
        {
            Vec3 x = Vec3.Cross(AxisY, AxisZ), y = Vec3.Cross(AxisZ, AxisX), z = Vec3.Cross(AxisX, AxisY);
            float size = Vec3.Dot(AxisX, x);
            float f = MathF.Abs(size) > 1e-30f ? 1 / size : 0;
            x *= f;
            y *= f;
            z *= f;
            return new Matrix(
                new Vec3(x.X, y.X, z.X), new Vec3(x.Y, y.Y, z.Y), new Vec3(x.Z, y.Z, z.Z),
                new Vec3(-Vec3.Dot(x, Origin), -Vec3.Dot(y, Origin), -Vec3.Dot(z, Origin)));
        }
    }
}
