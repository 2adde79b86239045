namespace DravGame.Skill.SkillScript;

/// <summary>A stab that hits harder when the victim looks away from the caster.</summary>
public sealed class BackStab : SkillScriptBase
{
    /// <summary>Talent: a stab in the back leaves a wound.</summary>
    const int Wounding = 2607100;
    /// <summary>Buff that a wound from a stab in the back puts on the victim.</summary>
    const int Wound = 2607101;
    /// <summary>ID of the buff from the talent that makes a stab in the back do double damage, instead of one and a half times.</summary>
    const int Ruthless = 2607200;

    static readonly VFixedPoint widestAngle = VFixedPoint.Create(75), backRatio = VFixedPoint.Create(1.5f);

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        if (VInt3.Angle(Result.MainVector, target.FaceDirection.SetV3Y(VFixedPoint.Zero)) * FMath.Trig.Rag2Deg < widestAngle)
        {
            ratio = backRatio;
            if (HasBuff(Caster, Wounding)) FireBuff(target, Wound);
            else if (HasBuff(Caster, Ruthless)) ratio = VFixedPoint.Two;
        }
        base.GenerateDamage(ref damage, target, statics, ratio);
    }
}
