using System;

namespace DravGame;

/// <summary>A fixed-point vector of the simulation: point, offset or direction. The y axis points up.</summary>
public readonly struct VInt3 : IEquatable<VInt3>
{
    public readonly VFixedPoint x, y, z;

    public static VInt3 zero => default;
    public static VInt3 one => new(1, 1, 1);

    /// <summary>A point far away, used as "no point"; its coordinates are 10000.</summary>
    public static VInt3 infinity => new(10000, 10000, 10000);

    public static VInt3 forward => new(0, 0, 1);
    public static VInt3 up => new(0, 1, 0);
    public static VInt3 right => new(1, 0, 0);

    public VInt3(VFixedPoint x, VFixedPoint y, VFixedPoint z)
    {
        this.x = x;
        this.y = y;
        this.z = z;
    }

    public VInt3(int x, int y, int z)
        : this(VFixedPoint.Create(x), VFixedPoint.Create(y), VFixedPoint.Create(z)) { }

    public VInt3(Vec3 position)
        : this(VFixedPoint.Create(position.X), VFixedPoint.Create(position.Y), VFixedPoint.Create(position.Z)) { }

    public VInt3(Vec3 position, int digits)
        : this(new Vec3(DecimalPlaces.Round(position.X, digits), DecimalPlaces.Round(position.Y, digits),
            DecimalPlaces.Round(position.Z, digits)))
    { }

    public static VInt3 operator +(VInt3 a, VInt3 b) => new(a.x + b.x, a.y + b.y, a.z + b.z);
    public static VInt3 operator -(VInt3 a, VInt3 b) => new(a.x - b.x, a.y - b.y, a.z - b.z);
    public static VInt3 operator -(VInt3 a) => new(-a.x, -a.y, -a.z);
    public static VInt3 operator *(VInt3 a, VFixedPoint s) => new(a.x * s, a.y * s, a.z * s);
    public static VInt3 operator *(VInt3 a, VInt3 b) => new(a.x * b.x, a.y * b.y, a.z * b.z);
    public static VInt3 operator *(VInt3 a, long n) => new(a.x * n, a.y * n, a.z * n);
    public static VInt3 operator /(VInt3 a, VFixedPoint s) => new(a.x / s, a.y / s, a.z / s);

    public static bool operator ==(VInt3 a, VInt3 b) => a.x == b.x && a.y == b.y && a.z == b.z;
    public static bool operator !=(VInt3 a, VInt3 b) => !(a == b);
    public bool Equals(VInt3 other) => this == other;
    public override bool Equals(object? o) => o is VInt3 other && this == other;
    public override int GetHashCode() => HashCode.Combine(x.ValueBar, y.ValueBar, z.ValueBar);

    public Vec3 vec3 => new(x.ToFloat, y.ToFloat, z.ToFloat);
    public static explicit operator Vec3(VInt3 a) => a.vec3;

    /// <summary>Square of the length. Wrong for components of 46341 and more, whose squares overflow.</summary>
    public VFixedPoint sqrMagnitude => x * x + y * y + z * z;

    public VFixedPoint magnitude
    {
        get
        {
            VFixedPoint square = sqrMagnitude;
            return square < VFixedPoint.Zero ? VFixedPoint.Zero : FMath.Sqrt(square);
        }
    }

    /// <summary>Returns the direction with a length of about one; the zero vector stays zero.</summary>
    public VInt3 Normalize()
    {
        VFixedPoint length = magnitude;
        return length == VFixedPoint.Zero ? zero : this / length;
    }

    /// <summary>Returns the normalised direction on the ground, without the height.</summary>
    public VInt3 NormalizeXZ() => new VInt3(x, VFixedPoint.Zero, z).Normalize();

    public static VFixedPoint Dot(VInt3 lhs, VInt3 rhs) => lhs.x * rhs.x + lhs.y * rhs.y + lhs.z * rhs.z;

    public static VInt3 Cross(VInt3 lhs, VInt3 rhs) =>
        new(lhs.y * rhs.z - lhs.z * rhs.y, lhs.z * rhs.x - lhs.x * rhs.z, lhs.x * rhs.y - lhs.y * rhs.x);

    public static VFixedPoint Distance(VInt3 a, VInt3 b) => (a - b).magnitude;

    /// <summary>Distance between two points on the ground, without the difference in height.</summary>
    public static VFixedPoint DistanceXZ(VInt3 a, VInt3 b) => new VInt3(a.x - b.x, VFixedPoint.Zero, a.z - b.z).magnitude;

    /// <summary>Angle between two directions, in radians.</summary>
    public static VFixedPoint Angle(VInt3 a, VInt3 b) => FMath.Trig.acos(Dot(a.Normalize(), b.Normalize()));

    /// <summary>The sine of the angle between two directions.</summary>
    public static VFixedPoint SinAngle(VInt3 from, VInt3 to) => Cross(from.Normalize(), to.Normalize()).magnitude;

    /// <summary>Interpolates between two points. Not limited: factors below 0 and above 1 extrapolate.</summary>
    public static VInt3 Lerp(VInt3 a, VInt3 b, VFixedPoint f) => a * (VFixedPoint.One - f) + b * f;

    /// <summary>
    /// Interpolates between two directions by their angle. If they are opposite, <paramref name="start"/> is turned about the vertical axis, and the result has
    /// length one.
    /// </summary>
    public static VInt3 Slerp(VInt3 start, VInt3 end, VFixedPoint t)
    {
        if (t <= VFixedPoint.Zero) return start;
        if (t >= VFixedPoint.One) return end;
        VFixedPoint cosine = Dot(start.Normalize(), end.Normalize());
        VFixedPoint angle = FMath.Trig.acos(cosine);
        VFixedPoint sine = FMath.Trig.Sin(angle);
        if (sine > new VFixedPoint(655))
            return start * (FMath.Trig.Sin(angle * (VFixedPoint.One - t)) / sine) + end * (FMath.Trig.Sin(angle * t) / sine);
        if (cosine > VFixedPoint.Zero) return end;
        return FMath.Trig.CalcAnotherVector(start, angle * t * FMath.RadiusToAngle / FMath.Pi);
    }

    public VInt3 AddV3X(VFixedPoint value) => new(x + value, y, z);
    public VInt3 AddV3Y(VFixedPoint value) => new(x, y + value, z);
    public VInt3 AddV3Z(VFixedPoint value) => new(x, y, z + value);
    public VInt3 SetV3X(VFixedPoint value) => new(value, y, z);
    public VInt3 SetV3Y(VFixedPoint value) => new(x, value, z);
    public VInt3 SetV3Z(VFixedPoint value) => new(x, y, value);

    /// <summary>Square of the distance between two points on the ground, without the difference in height.</summary>
    public VFixedPoint XZSqrDistance(VInt3 rhs) => (x - rhs.x) * (x - rhs.x) + (z - rhs.z) * (z - rhs.z);

    public bool IsEqualXZ(in VInt3 rhs) => x == rhs.x && z == rhs.z;

    public override string ToString() => $"( {x}, {y}, {z})";
    public static implicit operator string(VInt3 a) => a.ToString();
}
