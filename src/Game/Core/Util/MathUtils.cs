using System;

namespace Pellmar;

/// <summary>Angles for presentation, in degrees. The simulation uses FMath instead.</summary>
public static class MathUtils
{
    const float Degrees = 57.29578f;

    public static float RadianToDegree(float radian) => radian * Degrees;
    public static bool IsZero(float value) => MathF.Abs(value) < 0.000001f;

    /// <summary>
    /// Returns the signed angle from one direction to another about the axis <paramref name="up"/>, in degrees. It is also negative when the axis lies in the
    /// plane of the two directions.
    /// </summary>
    public static float DeltaAngle(Vec3 from, Vec3 to, Vec3 up)
    {
        float angle = MathF.Acos(Math.Clamp(Vec3.Dot(Normalized(from), Normalized(to)), -1, 1)) * Degrees;
        return Vec3.Dot(Vec3.Cross(from, to), up) > 0 ? angle : -angle;
    }

    /// <summary>Returns the angle between a direction and the ground in degrees, from -90 to 90; positive upward.</summary>
    public static float CalculateAngleWithPlaneXz(Vec3 dir)
    {
        if (IsZero(Flat(dir))) return dir.Y > 0 ? 90 : dir.Y < 0 ? -90 : 0;
        return MathF.Asin(dir.Y / dir.Length) * Degrees;
    }

    /// <summary>True for a direction with a part along the ground; false for one that is zero or almost vertical.</summary>
    public static bool CheckDirValidYZero(Vec3 dir) => Flat(dir).SquareLength >= 0.00001f;

    /// <summary>
    /// Returns two angles in degrees. X: from the aim to the walking direction, as seen from above. Y: from the ground up to the aim, below 0 for an aim
    /// downward.
    /// </summary>
    public static Vec2 CalMoveAngle(Vec3 aimDir, Vec3 walkDir)
    {
        Vec3 aim = Normalized(Flat(aimDir)), walk = Normalized(Flat(walkDir));
        float turn = IsZero(aim) || IsZero(walk) ? 0 : DeltaAngle(aim, walk, Vec3.Up);
        return new Vec2(turn, CalculateAngleWithPlaneXz(aimDir));
    }

    static Vec3 Flat(Vec3 v) => v with { Y = 0 };
    static bool IsZero(Vec3 v) => v.SquareLength < 1e-10f;
    static Vec3 Normalized(Vec3 v) => v.Length > 0.00001f ? v.Normalized : Vec3.Zero;
}

public static class MathConst
{
    /// <summary>The start of 1970, from which timestamps in milliseconds count.</summary>
    public static readonly DateTime JavaDateTimeOrigin = new(1970, 1, 1);
}
