using System;
using DravGame.Skill;

namespace DravGame;

/// <summary>
/// Corrects the aim of thrown skills. Their trajectory is computed as if all ground lay at the height of the hero's feet, and
/// falls a little short, so the aim is moved until the throw lands where the player points.
/// </summary>
static class Throws
{
    /// <summary>Number of trial throws. Each lands nearer to the target, and after four the error cannot be seen.</summary>
    const int Trials = 4;

    const float LeastSlope = 0.3f, MostSlope = 4;

    static readonly TrajectoryCalculator.Result trial = new();

    /// <summary>
    /// Returns the aim that makes a thrown skill land at the end of <paramref name="way"/>, a vector from the hero. For other skills the aim is this vector
    /// without its height.
    /// </summary>
    public static Vec3 AimAt(Vec3 way, Character hero, int slot)
    {
        Vec3 flat = way with { Y = 0 }, along = flat.Normalized;
        if (hero.GetSkillBySlot(slot) is not { SelectType: SkillCondition.Throw, Calculator: { } calculator } skill
            || BattleUtilities.GetProjectileGravity(skill).ToFloat is not (> 0 and var gravity)) return flat;
        float frame = skill.Owner.Engine.Dt.ToFloat, ahead = skill.TargetSelection!.InitialPosZ.ToFloat, aim = flat.Length;
        float drop = skill.TargetSelection.InitialPosY.ToFloat - way.Y;
        // The slope tells by how many units a throw lands farther when the aim is one unit longer: more than one when the hero throws from a roof.
        float slope = 1, lastAim = 0, lastLanding = 0;
        trial.AimsAtSpot = true;
        for (int i = 0; i < Trials; i++)
        {
            calculator.CalculateResult(skill.Owner, skill, new VInt3(along * aim), (int)InputType.Drag, false, trial, TrajectoryCalculator.EUseType.UI);
            Vec3 speed = trial.MainVector.vec3;
            // Half a frame of gravity is subtracted, since projectiles move with the speed that they have at the end of each frame.
            float rise = speed.Y - gravity * frame / 2, time = (rise + MathF.Sqrt(MathF.Max(rise * rise + 2 * gravity * drop, 0))) / gravity;
            float landing = ahead + (speed with { Y = 0 }).Length * time;
            if (i > 0 && aim != lastAim) slope = Math.Clamp((landing - lastLanding) / (aim - lastAim), LeastSlope, MostSlope);
            (lastAim, lastLanding) = (aim, landing);
            aim = MathF.Max(aim + (flat.Length - landing) / slope, 0);
        }
        // The result of the trial throws is kept in a static field, so a collider in it would keep the map in memory after the match.
        trial.HitPhysicsCollider = null;
        return along * aim;
    }
}
