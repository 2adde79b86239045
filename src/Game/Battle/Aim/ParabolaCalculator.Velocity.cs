using DravGame.Skill;

namespace DravGame;

// Computes the initial velocity of throws. The order of the operations decides the last bits of the result: never simplify a formula here.
public sealed partial class ParabolaCalculator
{
    /// <summary>Tangent of the throw angle above which a throw goes straight up or down. The square of a larger one would overflow.</summary>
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

    /// <summary>Returns the velocity of a throw with a fixed angle: as fast as needed to land at the target's distance.</summary>
    VInt3 FixedAngle(VInt3 joystickVector, VFixedPoint ratio, SkillCondition cond)
    {
        VFixedPoint g = BattleUtilities.GetProjectileGravity(cond);
        if (g == VFixedPoint.Zero)
        {
            MDebug.LogError($"Fixed Angle projectile, gravity is zero!, skill id : {cond.SkillID}");
            return joystickVector;
        }
        VFixedPoint tangent = FMath.Trig.Tan(ThrowAngle(cond)), range = GetRange(ratio);
        VFixedPoint timeSquare = (cond.TargetSelection!.InitialPosY + tangent * range) * 2 / g;
        if (timeSquare < VFixedPoint.Zero)
        {
            MDebug.LogError($"Fixed Angle projectile, No solution with given initial angle!, skill id : {cond.SkillID}");
            return joystickVector;
        }
        // A flight time of 0 means that the target is the thrower's own position.
        if (timeSquare == VFixedPoint.Zero) return VInt3.zero;
        VFixedPoint speed = range / FMath.Sqrt(timeSquare);
        return joystickVector.NormalizeXZ() * speed + VInt3.up * (speed * tangent);
    }

    /// <summary>
    /// Returns the velocity of a throw with a fixed speed: at the lower of the two angles that reach the distance. When none does, the throw goes as far as
    /// possible.
    /// </summary>
    VInt3 FixedSpeed(VInt3 joystickVector, VFixedPoint ratio, SkillCondition cond)
    {
        VFixedPoint v = cond.Info[SkillPropertyType.ProjectileInitSpeed], x = GetRange(ratio), y = -cond.TargetSelection!.InitialPosY;
        VFixedPoint g = BattleUtilities.GetProjectileGravity(cond);
        if (g == VFixedPoint.Zero) return joystickVector.Normalize() * v;
        if (x <= VFixedPoint.Zero || g * x == VFixedPoint.Zero) return -VInt3.up * v;

        VFixedPoint v2 = v * v, part2Square = v2 * v2 - g * (g * x * x + y * v2 * 2);
        if (part2Square < VFixedPoint.Zero)
        {
            MDebug.LogError($"Projectile impossible to shoot target. skillID: {cond.SkillID}. Check gravity and attack range. "
                + $"g: {g}, x: {x}, y: {y}, v: {v}, part2_Sqr: {part2Square}");
            part2Square = VFixedPoint.Zero;
        }
        VFixedPoint tangent = (v2 - FMath.Sqrt(part2Square)) / (g * x);
        if (tangent.Abs() > steepest) return VInt3.up * (tangent > VFixedPoint.Zero ? v : -v);
        VFixedPoint secant = FMath.Sqrt(VFixedPoint.One + tangent * tangent);
        return joystickVector.NormalizeXZ() * v * (VFixedPoint.One / secant) + VInt3.up * v * (tangent / secant);
    }

    static VInt3 FixedAngleAndSpeed(VInt3 joystickVector, SkillCondition cond)
    {
        VFixedPoint angle = ThrowAngle(cond);
        VInt3 direction = (joystickVector.NormalizeXZ() * FMath.Trig.Cos(angle)).SetV3Y(FMath.Trig.Sin(angle));
        return direction * cond.Info[SkillPropertyType.ProjectileInitSpeed];
    }

    VFixedPoint GetRange(VFixedPoint ratio) => skillMinRange + (skillMaxRange - skillMinRange) * ratio;

    /// <summary>Returns the throw angle in radians. Divides, since the product with the inverse would differ in its last bits.</summary>
    static VFixedPoint ThrowAngle(SkillCondition cond) => cond.TargetSelection!.ThrowAngle / FMath.Trig.Rag2Deg;
}
