using System;
using DravGame.Skill;

namespace DravGame;

// Computes where the stick would have to point for a skill to reach a place.
public static partial class SmartCast
{
    /// <summary>Angle of a throw straight down, in radians.</summary>
    const float StraightDown = -MathF.PI / 2;

    /// <summary>Distance, in units of the world, by which a throw must come closer to the target than another one to be preferred.</summary>
    const float Tolerance = 0.01f;

    /// <summary>Returns the displacement of the stick that aims a skill at a target. Skills that only go straight ahead ignore the target.</summary>
    public static VInt3 CalculateDisplacementByTarget(Character mainChar, VInt3 targetPos, SkillCondition skillCond) =>
        skillCond.TargetSelection!.SmartSelectTarget == Ahead ? mainChar.FaceDirection * skillCond.TargetSelection.MaxRange
        : DisplacementTo(mainChar, targetPos, skillCond);

    /// <summary>
    /// Returns the displacement of the stick that aims a skill at a place: the vector on the ground from the character to the place. Zero for a throw with a
    /// fixed speed that cannot reach the place.
    /// </summary>
    public static VInt3 DisplacementTo(Character mainChar, VInt3 targetPos, SkillCondition skillCond)
    {
        var row = skillCond.TargetSelection!;
        VInt3 way = targetPos - mainChar.Position;
        if (row.SelectType != SkillCondition.Throw || row.FixAngle || !row.FixThrowSpeed) return way.SetV3Y(VFixedPoint.Zero);

        VFixedPoint gravity = BattleUtilities.GetProjectileGravity(skillCond), speed = skillCond.Info[SkillPropertyType.ProjectileInitSpeed];
        if (gravity == VFixedPoint.Zero) return way.Normalize() * speed;
        VInt3 hand = mainChar.Position + mainChar.RightDirection * row.InitialPosX + mainChar.FaceDirection * row.InitialPosZ;
        Vec3 from = hand.AddV3Y(row.InitialPosY).vec3, target = targetPos.vec3, across = (target - from) with { Y = 0 };
        if (FindAngle(from.Y, target.Y, across.Length, speed.ToFloat, gravity.ToFloat) is not { } angle || angle <= StraightDown) return VInt3.zero;
        return angle >= row.MaxThrowAngle.ToFloat / 180 * MathF.PI
            ? new VInt3(across.Normalized * skillCond.Info.AimMaxLimit.ToFloat)
            : new VInt3(across);
    }

    /// <summary>
    /// Returns the angle above the horizontal, in radians, at which a throw hits its target; null when the throw does not reach it. Calculates in single
    /// precision and in this order, so that every client gets the same result.
    /// </summary>
    static float? FindAngle(float fromY, float targetY, float distance, float speed, float gravity)
    {
        if (distance <= 0.01f) return null;
        // Quadratic equation for u, the square of the throw angle's sine: a u² - b u + c = 0.
        float height = fromY - targetY, drop = gravity * distance * distance / (2 * speed * speed), rest = drop - height;
        float a = height * height + distance * distance, b = distance * distance - 2 * height * rest, c = rest * rest;
        float discriminant = b * b - 4 * a * c;
        if (!(discriminant > 0)) return null;

        float root = MathF.Sqrt(discriminant), bestMiss = 10000;
        float? best = null;
        Try((b - root) / (2 * a));
        Try((b + root) / (2 * a));
        return best is { } sine ? (float)ExactMath.Asin(sine) : null;

        void Try(float sineSquare)
        {
            if (!(sineSquare >= 0 && sineSquare <= 1)) return;
            TryUpOrDown(MathF.Sqrt(sineSquare));
            TryUpOrDown(-MathF.Sqrt(sineSquare));
        }

        // Keeps a throw that comes closer to the target than the best so far by more than a rounding error. Flatter throws are tried first, so they win ties.
        void TryUpOrDown(float sine)
        {
            float time = distance / (speed * MathF.Sqrt(1 - sine * sine));
            float miss = MathF.Abs(speed * sine * time - gravity * 0.5f * time * time + fromY - targetY);
            if (!(miss < bestMiss - Tolerance)) return;
            bestMiss = miss;
            best = sine;
        }
    }
}
