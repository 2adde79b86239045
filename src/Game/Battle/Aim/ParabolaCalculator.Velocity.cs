using DravGame.Skill;

namespace DravGame;

// How a throw leaves the hand. The order of the operations decides the last bits: never simplify a formula here.
// Projectiles fall in whole frames: each moves with the speed that it has at the end of the frame, so it falls half a
// frame's speed deeper than its arc all the way. Throws leave a little higher to land where they are aimed.
public sealed partial class ParabolaCalculator
{
    /// <summary>Steeper throws are straight up or down: the squares of their tangents would wrap.</summary>
    static readonly VFixedPoint steepest = VFixedPoint.Create(46340);

    VInt3 CalcInitVelocity(VInt3 joystickVector, SkillCondition cond)
    {
        TableSkill skill = cond.Define;
        VFixedPoint ratio = FMath.Clamp((joystickVector.magnitude - skill.AimMinLimit) / (skill.AimMaxLimit - skill.AimMinLimit),
            VFixedPoint.Zero, VFixedPoint.One);
        switch (cond.TargetSelection)
        {
            case { FixAngle: true, FixThrowSpeed: true }: return FixedAngleAndSpeed(joystickVector, cond);
            case { FixAngle: true }: return FixedAngle(joystickVector, ratio, cond);
            case { FixThrowSpeed: true }: return FixedSpeed(joystickVector, ratio, cond);
        }
        MDebug.LogError("Cannot process such situation: g = 0 && !fixAngle && !fixSpeed | WeaponID:" + cond.SkillID);
        return VInt3.zero;
    }

    /// <summary>For a fixed angle: as fast as it takes to come down at the distance.</summary>
    VInt3 FixedAngle(VInt3 joystickVector, VFixedPoint ratio, SkillCondition cond)
    {
        VFixedPoint g = BattleUtilities.GetProjectileGravity(cond);
        if (g == VFixedPoint.Zero)
        {
            MDebug.LogError($"Fixed Angle projectile, gravity is zero!, skill id : {cond.SkillID}");
            return joystickVector;
        }
        VFixedPoint tangent = FMath.Trig.Tan(ThrowAngle(cond)), range = GetRange(ratio);
        VFixedPoint timeSquare = (drop + tangent * range) * 2 / g;
        if (timeSquare < VFixedPoint.Zero)
        {
            MDebug.LogError($"Fixed Angle projectile, No solution with given initial angle!, skill id : {cond.SkillID}");
            return joystickVector;
        }
        // The target is the thrower's own place.
        if (timeSquare == VFixedPoint.Zero) return VInt3.zero;
        VFixedPoint halfFrame = cond.Owner.Engine.Dt / 2, time = FMath.Sqrt(timeSquare + halfFrame * halfFrame) - halfFrame;
        VFixedPoint speed = range / time;
        return joystickVector.NormalizeXZ() * speed + VInt3.up * (speed * tangent);
    }

    /// <summary>For a fixed speed: by the lower of the two angles that reach the distance; as far as it gets where none does.</summary>
    VInt3 FixedSpeed(VInt3 joystickVector, VFixedPoint ratio, SkillCondition cond)
    {
        VFixedPoint v = cond.Info[SkillPropertyType.ProjectileInitSpeed], x = GetRange(ratio), y = -drop;
        VFixedPoint g = BattleUtilities.GetProjectileGravity(cond);
        if (g == VFixedPoint.Zero) return joystickVector.Normalize() * v;
        if (x <= VFixedPoint.Zero || g * x == VFixedPoint.Zero) return -VInt3.up * v;

        VFixedPoint tangent = Tangent(v, g, x, y, out VFixedPoint part2Square);
        // Players may well aim at a roof that is too high; a skill that does not reach its own range has wrong rows.
        if (part2Square < VFixedPoint.Zero && drop >= cond.TargetSelection!.InitialPosY)
        {
            MDebug.LogError($"Projectile impossible to shoot target. skillID: {cond.SkillID}. Check gravity and attack range. "
                + $"g: {g}, x: {x}, y: {y}, v: {v}, part2_Sqr: {part2Square}");
        }
        if (tangent.Abs() <= steepest)
        {
            VFixedPoint time = x * Secant(tangent) / v;
            tangent = Tangent(v, g, x, y + g * time * cond.Owner.Engine.Dt / 2, out _);
        }
        if (tangent.Abs() > steepest) return VInt3.up * (tangent > VFixedPoint.Zero ? v : -v);
        VFixedPoint secant = Secant(tangent);
        return joystickVector.NormalizeXZ() * v * (VFixedPoint.One / secant) + VInt3.up * v * (tangent / secant);
    }

    /// <summary>Of the lower angle at which a throw passes a point; of the one that carries farthest where none does.</summary>
    static VFixedPoint Tangent(VFixedPoint v, VFixedPoint g, VFixedPoint x, VFixedPoint y, out VFixedPoint part2Square)
    {
        VFixedPoint v2 = v * v;
        part2Square = v2 * v2 - g * (g * x * x + y * v2 * 2);
        return (v2 - FMath.Sqrt(FMath.Max(part2Square, VFixedPoint.Zero))) / (g * x);
    }

    static VFixedPoint Secant(VFixedPoint tangent) => FMath.Sqrt(VFixedPoint.One + tangent * tangent);

    static VInt3 FixedAngleAndSpeed(VInt3 joystickVector, SkillCondition cond)
    {
        VFixedPoint angle = ThrowAngle(cond);
        VInt3 direction = (joystickVector.NormalizeXZ() * FMath.Trig.Cos(angle)).SetV3Y(FMath.Trig.Sin(angle));
        return direction * cond.Info[SkillPropertyType.ProjectileInitSpeed];
    }

    VFixedPoint GetRange(VFixedPoint ratio) => skillMinRange + (skillMaxRange - skillMinRange) * ratio;

    /// <summary>In radians, by a division: the product with the inverse differs in its last bits.</summary>
    static VFixedPoint ThrowAngle(SkillCondition cond) => cond.TargetSelection!.ThrowAngle / FMath.Trig.Rag2Deg;
}
