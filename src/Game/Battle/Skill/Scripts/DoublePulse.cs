namespace DravGame.Skill.SkillScript;

/// <summary>A weapon whose last shots of the magazine hit harder.</summary>
public sealed class DoublePulse : SkillScriptBase
{
    /// <summary>Talent with which the last five shots of the magazine hit harder, not just the last three.</summary>
    const int LongPulse = 1109100;

    bool IsSpecial;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        IsSpecial = Condition.Ammo?.CurAmmo <= VFixedPoint.Create(HasBuff(Caster, LongPulse) ? 5 : 3);
        return true;
    }

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = IsSpecial;
        base.GenerateDamage(ref damage, target, statics, IsSpecial ? Info.ScriptArg1 : ratio);
    }
}
