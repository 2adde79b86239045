using System;

namespace Pellmar;

/// <summary>Angles of what is shown, in degrees. The simulation has functions of its own.</summary>
public static class MathUtils
{
    const float Degrees = 57.29578f;

    public static float RadianToDegree(float radian) => radian * Degrees;
    public static bool IsZero(float value) => MathF.Abs(value) < 0.000001f;

    /// <summary>From one direction to another about <paramref name="up"/>; in one plane with it, below zero.</summary>
    public static float DeltaAngle(Vec3 from, Vec3 to, Vec3 up)
    {
        float angle = MathF.Acos(Math.Clamp(Vec3.Dot(Normalized(from), Normalized(to)), -1, 1)) * Degrees;
        return Vec3.Dot(Vec3.Cross(from, to), up) > 0 ? angle : -angle;
    }

    /// <summary>How far a direction rises above the ground.</summary>
    public static float CalculateAngleWithPlaneXz(Vec3 dir)
    {
        if (IsZero(Flat(dir))) return dir.Y > 0 ? 90 : dir.Y < 0 ? -90 : 0;
        return MathF.Asin(dir.Y / dir.Length) * Degrees;
    }

    /// <summary>False for a direction that hardly points anywhere on the ground.</summary>
    public static bool CheckDirValidYZero(Vec3 dir) => Flat(dir).SquareLength >= 0.00001f;

    /// <summary>X: the turn from aiming to walking. Y: how far the aim rises.</summary>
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
    /// <summary>From here count times in milliseconds.</summary>
    public static readonly DateTime JavaDateTimeOrigin = new(1970, 1, 1);
}
