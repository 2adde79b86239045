/*
 * Represents rotations as quaternions, built from angles, an axis, a direction to look along or a
 * pair of directions, and then combined, blended or applied to vectors with the operators. The
 * maths assumes length 1, which Normalized restores where a formula does not yield it by itself.
 * Sines and arc functions come from ExactMath, in double, and only results are narrowed to float.
 * FromAngles and Angles are counterparts and must keep the same turn order, or angles would not
 * survive a round trip.
 */
using System;
using System.Globalization;
using System.Runtime.CompilerServices;
using static System.Runtime.CompilerServices.MethodImplOptions;

namespace Engine.Basics;

/// <summary>A rotation. Its angles are in degrees about the axes x, y and z; the turn about z comes first, then x, then y.</summary>
public readonly record struct Quat(float X, float Y, float Z, float W)
{
    /// <summary>
    /// Not the same as default(Quat), whose W is 0 and which is no rotation.
    /// </summary>
    public static readonly Quat Identity = new(0, 0, 0, 1);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{X} {Y} {Z} {W}");

    /// <summary>
    /// A quaternion holds the sine and cosine of half the angle, so this turns degrees into half
    /// the angle in radians: 90 becomes pi / 4.
    /// </summary>
    const double HalfDegree = ExactMath.Pi / 360;
    const double Degrees = 180 / ExactMath.Pi;

    /// <summary>
    /// Negating the axis part inverts the rotation only at length 1; other lengths would need a
    /// division by the squared length.
    /// </summary>
    public Quat Inverse => new(-X, -Y, -Z, W);

    public Quat Normalized
    {
        get
        {
            float length = MathF.Sqrt(X * X + Y * Y + Z * Z + W * W);
            return length > 0 ? new Quat(X / length, Y / length, Z / length, W / length) : Identity;
        }
    }

    public Vec3 Angles
    {
        get
        {
            double x = X, y = Y, z = Z, w = W;
            // The sine of the angle about x. Near 1 or -1 both arguments of the other two arc
            // tangents approach zero, so that case is handled apart.
            double sinX = 2 * (w * x - y * z);
            if (Math.Abs(sinX) > 0.999999)
            {
                // In a view straight up or down, turns about y and z are the same: their sum is returned as the angle about y.
                double turn = ExactMath.Atan2(2 * (w * y - x * z), 1 - 2 * (y * y + z * z));
                return new Vec3(sinX > 0 ? 90 : -90, Positive(turn * Degrees), 0);
            }
            return new Vec3(
                Positive(ExactMath.Asin(sinX) * Degrees),
                Positive(ExactMath.Atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y)) * Degrees),
                Positive(ExactMath.Atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)) * Degrees));
        }
    }

    /// <summary>
    /// Multiplies out the half-angle quaternions in the order y * x * z, so z acts first. Angles
    /// (0, 90, 0) give about (0, 0.7071, 0, 0.7071).
    /// </summary>
    public static Quat FromAngles(Vec3 degrees)
    {
        double sx = ExactMath.Sin(degrees.X * HalfDegree), cx = ExactMath.Cos(degrees.X * HalfDegree);
        double sy = ExactMath.Sin(degrees.Y * HalfDegree), cy = ExactMath.Cos(degrees.Y * HalfDegree);
        double sz = ExactMath.Sin(degrees.Z * HalfDegree), cz = ExactMath.Cos(degrees.Z * HalfDegree);
        return new Quat(
            (float)(cy * sx * cz + sy * cx * sz),
            (float)(sy * cx * cz - cy * sx * sz),
            (float)(cy * cx * sz - sy * sx * cz),
            (float)(cy * cx * cz + sy * sx * sz));
    }

    public static Quat FromAngles(float x, float y, float z) => FromAngles(new Vec3(x, y, z));

    /// <summary>
    /// The axis may have any length but zero, since a zero axis would leave only W, which is not of
    /// length 1.
    /// </summary>
    public static Quat About(Vec3 axis, float degrees)
    {
        Vec3 a = axis.Normalized;
        float sin = (float)ExactMath.Sin(degrees * HalfDegree);
        return new Quat(a.X * sin, a.Y * sin, a.Z * sin, (float)ExactMath.Cos(degrees * HalfDegree));
    }

    /// <summary>Returns the rotation that looks along <paramref name="forward"/>; the identity for the zero vector.</summary>
    public static Quat Look(Vec3 forward, Vec3? up = null)
    {
        Vec3 z = forward.Normalized;
        if (z == Vec3.Zero) return Identity;
        Vec3 x = Vec3.Cross(up ?? Vec3.Up, z).Normalized;
        // Looking along the default up vector leaves no sideways direction. A substitute up,
        // backward for a view up and forward for a view down, gives x = Right in both cases.
        if (x == Vec3.Zero) x = Vec3.Cross(z.Y > 0 ? -Vec3.Forward : Vec3.Forward, z).Normalized;
        // Needs no normalizing, as z and x are perpendicular and of length 1.
        Vec3 y = Vec3.Cross(z, x);
        return FromAxes(x, y, z);
    }

    /// <summary>The shortest turn from one direction to another.</summary>
    public static Quat FromTo(Vec3 from, Vec3 to)
    {
        Vec3 a = from.Normalized, b = to.Normalized;
        float dot = Vec3.Dot(a, b);
        // Opposite directions have a cross product near zero and thus no definite axis. Any
        // perpendicular axis serves for the half turn; the test on a.X avoids crossing a with a
        // nearly parallel vector.
        if (dot < -0.999999f)
            return About(Vec3.Cross(a, MathF.Abs(a.X) < 0.9f ? Vec3.Right : Vec3.Up), 180);
        Vec3 cross = Vec3.Cross(a, b);
        // With t as the angle, the cross product has length sin t and 1 + cos t is the matching W,
        // so normalizing yields the half angle without trigonometry. Right to Up gives (0, 0, 1,
        // 1), a turn of 90 degrees about z.
        return new Quat(cross.X, cross.Y, cross.Z, 1 + dot).Normalized;
    }

    /// <summary>
    /// Expects perpendicular axes of length 1 with z = x cross y. Each branch first computes a
    /// component that is surely not small, as s is four times it and divides the others. A half
    /// turn about y has trace -1, which would make s zero in the first branch; the y branch gets s
    /// = 4 and Y = 1.
    /// </summary>
    static Quat FromAxes(Vec3 x, Vec3 y, Vec3 z)
    {
        float trace = x.X + y.Y + z.Z;
        if (trace > 0)
        {
            float s = MathF.Sqrt(trace + 1) * 2;
            return new Quat((y.Z - z.Y) / s, (z.X - x.Z) / s, (x.Y - y.X) / s, s / 4);
        }
        if (x.X > y.Y && x.X > z.Z)
        {
            float s = MathF.Sqrt(1 + x.X - y.Y - z.Z) * 2;
            return new Quat(s / 4, (y.X + x.Y) / s, (z.X + x.Z) / s, (y.Z - z.Y) / s);
        }
        if (y.Y > z.Z)
        {
            float s = MathF.Sqrt(1 + y.Y - x.X - z.Z) * 2;
            return new Quat((y.X + x.Y) / s, s / 4, (z.Y + y.Z) / s, (z.X - x.Z) / s);
        }
        else
        {
            float s = MathF.Sqrt(1 + z.Z - x.X - y.Y) * 2;
            return new Quat((z.X + x.Z) / s, (z.Y + y.Z) / s, s / 4, (x.Y - y.X) / s);
        }
    }

    public static Quat Slerp(Quat from, Quat to, float factor)
    {
        factor = Math.Clamp(factor, 0, 1);
        float dot = from.X * to.X + from.Y * to.Y + from.Z * to.Z + from.W * to.W;
        // A quaternion and its negative are the same rotation; flipping one makes the blend take
        // the shorter way.
        if (dot < 0)
        {
            to = new Quat(-to.X, -to.Y, -to.Z, -to.W);
            dot = -dot;
        }
        float a = 1 - factor, b = factor;
        // For nearly equal rotations sin approaches zero, so the plain linear weights stay in use
        // and the final normalizing corrects the length.
        if (dot < 0.9995f)
        {
            double angle = ExactMath.Acos(dot), sin = ExactMath.Sin(angle);
            a = (float)(ExactMath.Sin(angle * (1 - factor)) / sin);
            b = (float)(ExactMath.Sin(angle * factor) / sin);
        }
        return new Quat(from.X * a + to.X * b, from.Y * a + to.Y * b, from.Z * a + to.Z * b, from.W * a + to.W * b)
            .Normalized;
    }

    /// <summary>Combines two rotations: first <paramref name="b"/>, then <paramref name="a"/>.</summary>
    [MethodImpl(AggressiveInlining)]
    public static Quat operator *(Quat a, Quat b) => new(
        a.W * b.X + a.X * b.W + a.Y * b.Z - a.Z * b.Y,
        a.W * b.Y + a.Y * b.W + a.Z * b.X - a.X * b.Z,
        a.W * b.Z + a.Z * b.W + a.X * b.Y - a.Y * b.X,
        a.W * b.W - a.X * b.X - a.Y * b.Y - a.Z * b.Z);

    /// <summary>
    /// Expands the quaternion into the rows of a rotation matrix, which is correct only at length
    /// 1.
    /// </summary>
    [MethodImpl(AggressiveInlining)]
    public static Vec3 operator *(Quat q, Vec3 v)
    {
        float x2 = q.X + q.X, y2 = q.Y + q.Y, z2 = q.Z + q.Z;
        float xx = q.X * x2, yy = q.Y * y2, zz = q.Z * z2;
        float xy = q.X * y2, xz = q.X * z2, yz = q.Y * z2;
        float wx = q.W * x2, wy = q.W * y2, wz = q.W * z2;
        return new Vec3(
            (1 - (yy + zz)) * v.X + (xy - wz) * v.Y + (xz + wy) * v.Z,
            (xy + wz) * v.X + (1 - (xx + zz)) * v.Y + (yz - wx) * v.Z,
            (xz - wy) * v.X + (yz + wx) * v.Y + (1 - (xx + yy)) * v.Z);
    }

    /// <summary>
    /// Moves negative angles up by a full turn, -90 to 270, but leaves tiny negative rounding
    /// errors near 0 instead of making them almost 360.
    /// </summary>
    static float Positive(double degrees) => (float)(degrees < -0.00001 ? degrees + 360 : degrees);
}
