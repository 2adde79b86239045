namespace DravGame.Skill.SkillScript;

/// <summary>A revolver that hits harder after several hits in a row.</summary>
public sealed class Revolver : SkillScriptBase
{
    const int Streak = 23011, Firing = 23012;

    /// <summary>True when the revolver's last shot was fired after a long streak of hits.</summary>
    bool IsSpecial;
    /// <summary>True when the revolver's last shot was fired after a very long streak of hits.</summary>
    bool IsSuper;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        int count = StackCount(Caster, Streak);
        FireBuff(Caster, Firing);
        (IsSpecial, IsSuper) = (count >= 4, count >= 6);
        return true;
    }

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = IsSpecial;
        if (IsSpecial) ratio *= IsSuper ? Info.ScriptArg1 : Info.ScriptArg0;
        base.GenerateDamage(ref damage, target, statics, ratio);
        FireBuff(Caster, Streak);
    }
}
