/*
 * Holds a rotation as four fixed-point numbers, with x, y and z as the vector part and w as the
 * scalar part. AngleAxis builds a rotation from an angle and an axis, and FromToRotation finds
 * both and passes them on to it. Sums, scalings and products do not normalize their results;
 * turning a vector and the cosine in Slerp normalize their operands first. Values cannot change
 * once built, so each operation returns a new one.
 */
namespace DravGame;

/// <summary>A fixed-point rotation of the simulation; angles are in radians.</summary>
public readonly struct VIntQuaternion
{
    public readonly VFixedPoint x, y, z, w;

    public static VIntQuaternion identity => new(VInt3.zero, VFixedPoint.One);

    public VIntQuaternion(VFixedPoint x, VFixedPoint y, VFixedPoint z, VFixedPoint w)
    {
        this.x = x;
        this.y = y;
        this.z = z;
        this.w = w;
    }

    public VIntQuaternion(Quat rotation)
        : this(VFixedPoint.Create(rotation.X), VFixedPoint.Create(rotation.Y), VFixedPoint.Create(rotation.Z),
            VFixedPoint.Create(rotation.W))
    { }

    VIntQuaternion(VInt3 vector, VFixedPoint w) : this(vector.x, vector.y, vector.z, w) { }

    VInt3 Vector => new(x, y, z);

    public Quat quaternion => new(x.ToFloat, y.ToFloat, z.ToFloat, w.ToFloat);

    /// <summary>
    /// Comes from the dot product of the rotation with itself, the sum of the four squares.
    /// </summary>
    public VFixedPoint mangnitude => FMath.Sqrt(Dot(this, this));

    public VIntQuaternion normalized
    {
        get
        {
            VFixedPoint length = mangnitude;
            // A default value of this struct is all zeros and would divide by zero here; it
            // becomes the identity, so turning a vector with it changes nothing.
            return length == VFixedPoint.Zero ? identity : new VIntQuaternion(x / length, y / length, z / length, w / length);
        }
    }

    /// <summary>Euler angles in radians. Keep these signs: the moving objects of the maps were placed with them.</summary>
    public VInt3 eulerAngles => new(
        FMath.Trig.atan2((w * x - y * z) * 2, VFixedPoint.One - (x * x + y * y) * 2),
        FMath.Trig.asin((w * y - x * z) * 2),
        FMath.Trig.atan2((w * z - x * y) * 2, VFixedPoint.One - (z * z + y * y) * 2));

    /// <summary>
    /// Adds part by part, which does not chain two rotations; Slerp needs it to blend its weighted
    /// ends.
    /// </summary>
    public static VIntQuaternion operator +(VIntQuaternion q, VIntQuaternion r) => new(q.x + r.x, q.y + r.y, q.z + r.z, q.w + r.w);
    public static VIntQuaternion operator *(VIntQuaternion q, VFixedPoint s) => new(q.x * s, q.y * s, q.z * s, q.w * s);

    /// <summary>Combines two rotations: first <paramref name="r"/>, then <paramref name="q"/>.</summary>
    public static VIntQuaternion operator *(VIntQuaternion q, VIntQuaternion r) => new(
        VInt3.Cross(q.Vector, r.Vector) + r.Vector * q.w + q.Vector * r.w,
        q.w * r.w - VInt3.Dot(q.Vector, r.Vector));

    public static VInt3 operator *(VIntQuaternion q, VInt3 v)
    {
        // The next line uses the negated vector part as the inverse, which holds only for length
        // one.
        VIntQuaternion turn = q.normalized;
        // A quarter turn about z, (0, 0, 0.707, 0.707), takes (1, 0, 0) to (0.707, 0.707, 0, 0) in
        // the first product and to (0, 1, 0) in the second, up to rounding.
        return (turn * new VIntQuaternion(v, VFixedPoint.Zero) * new VIntQuaternion(-turn.Vector, turn.w)).Vector;
    }

    public static VFixedPoint Dot(VIntQuaternion a, VIntQuaternion b) => a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;

    public static VIntQuaternion AngleAxis(VFixedPoint angle, VInt3 axis)
    {
        // The operator that turns a vector multiplies by the rotation on both sides, so each side
        // carries half the angle: a half turn about z gives (0, 0, 1, 0).
        VFixedPoint half = angle / 2;
        return new VIntQuaternion(axis.Normalize() * FMath.Trig.Sin(half), FMath.Trig.Cos(half));
    }

    /// <summary>Returns the rotation from one direction to another. Both must have length one.</summary>
    public static VIntQuaternion FromToRotation(VInt3 from, VInt3 to) =>
        AngleAxis(FMath.Trig.acos(VInt3.Dot(from, to)), VInt3.Cross(from, to));

    /// <summary>Interpolates between two rotations. Throws for equal and for opposite ones, where it divides by zero.</summary>
    public static VIntQuaternion Slerp(VIntQuaternion from, VIntQuaternion to, VFixedPoint t)
    {
        // Both ends return before the division, unchanged and not normalized, so even equal
        // rotations work when t is outside the open range from 0 to 1.
        if (t <= VFixedPoint.Zero) return from;
        if (t >= VFixedPoint.One) return to;
        VFixedPoint cosine = Dot(from.normalized, to.normalized);
        VFixedPoint angle = FMath.Trig.acos(cosine);
        VFixedPoint sine = FMath.Trig.Sin(angle);
        Log.Information(cosine.ToString());
        Log.Information(angle.ToString());
        Log.Information(sine.ToString());
        // The weights follow the sine of each share of the angle: at 90 degrees and t = 0.5 both
        // are about 0.707, which keeps length one where plain halves would shorten the result.
        return from * (FMath.Trig.Sin(angle * (VFixedPoint.One - t)) / sine) + to * (FMath.Trig.Sin(angle * t) / sine);
    }

    public override string ToString() => $"({x}, {y}, {z}, {w})";
}
