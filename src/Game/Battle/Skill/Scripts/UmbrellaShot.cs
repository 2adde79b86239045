namespace DravGame.Skill.SkillScript;

/// <summary>Its casts charge it, by stacks of a buff. The fourth lets it all go in a shot that hurts.</summary>
public sealed class UmbrellaShot : SkillScriptBase
{
    /// <summary>Shows the caster that the next shot is the one.</summary>
    const int Ready = 16013;

    /// <summary>What that shot does to those whom it strikes, and what it does for a caster with a talent.</summary>
    const int Struck = 16012, Talent = 1615100, TalentStruck = 1615101;

    bool IsSpecial;

    BuffInstance? Charge => Engine.BuffMgr.FindBuff(Caster, Whole(Info.ScriptArg0));

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        FireBuffOnFirstFrame(currentAttackFrame);
        if (Charge?.CurrentStackCount > 2) FireBuff(Caster, Ready);
        IsSpecial = Charge?.CurrentStackCount > 3;
        if (IsSpecial) Engine.BuffMgr.RemoveBuff(Caster, Ready);
        return true;
    }

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = IsSpecial;
        base.GenerateDamage(ref damage, target, statics, IsSpecial ? Info.ScriptArg1 : ratio);
    }

    public override void OnSkillTakeEffect(Character character, VInt3 firePosition, VInt3 aoeCenter)
    {
        if (IsSpecial) FireBuff(character, HasBuff(Caster, Talent) ? TalentStruck : Struck);
    }

    public override void OnAfterAttackFrame(int currentAttackFrame)
    {
        if (Charge is { CurrentStackCount: > 3 } full) full.Abort();
    }
}
