using System;
using DravGame.Skill;

namespace DravGame;

/// <summary>
/// Throws fly as if all ground lay at the hero's feet, and fall a little short of their aim. Whoever points at a spot wants
/// them there, so the aim goes as far beyond it as it takes.
/// </summary>
static class Throws
{
    /// <summary>Each comes nearer; more are not to be seen.</summary>
    const int Trials = 4;

    const float LeastSlope = 0.3f, MostSlope = 4;

    static readonly TrajectoryCalculator.Result trial = new();

    /// <summary>The aim with which a throw comes down at the end of that way. Other skills are aimed at it.</summary>
    public static Vec3 AimAt(Vec3 way, Character hero, int slot)
    {
        Vec3 flat = way with { Y = 0 }, along = flat.Normalized;
        if (hero.GetSkillBySlot(slot) is not { SelectType: SkillCondition.Throw, Calculator: { } calculator } skill
            || BattleUtilities.GetProjectileGravity(skill).ToFloat is not (> 0 and var gravity)) return flat;
        float frame = skill.Owner.Engine.Dt.ToFloat, ahead = skill.TargetSelection!.InitialPosZ.ToFloat, aim = flat.Length;
        float drop = skill.TargetSelection.InitialPosY.ToFloat - way.Y;
        // How much farther a throw flies for each unit of aim: much, from a roof.
        float slope = 1, lastAim = 0, lastLanding = 0;
        trial.AimsAtSpot = true;
        for (int i = 0; i < Trials; i++)
        {
            calculator.CalculateResult(skill.Owner, skill, new VInt3(along * aim), (int)InputType.Drag, false, trial, TrajectoryCalculator.EUseType.UI);
            Vec3 speed = trial.MainVector.vec3;
            // Projectiles move with the speed that they have at the end of each frame.
            float rise = speed.Y - gravity * frame / 2, time = (rise + MathF.Sqrt(MathF.Max(rise * rise + 2 * gravity * drop, 0))) / gravity;
            float landing = ahead + (speed with { Y = 0 }).Length * time;
            if (i > 0 && aim != lastAim) slope = Math.Clamp((landing - lastLanding) / (aim - lastAim), LeastSlope, MostSlope);
            (lastAim, lastLanding) = (aim, landing);
            aim = MathF.Max(aim + (flat.Length - landing) / slope, 0);
        }
        // It would keep the map in memory after the match.
        trial.HitPhysicsCollider = null;
        return along * aim;
    }
}
