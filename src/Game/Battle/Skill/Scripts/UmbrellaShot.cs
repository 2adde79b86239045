namespace DravGame.Skill.SkillScript;

/// <summary>A weapon that gives its caster a stack of a buff with each cast. The fourth stack makes the hits vital and uses up all stacks.</summary>
public sealed class UmbrellaShot : SkillScriptBase
{
    /// <summary>Buff that shows the caster that the next shot makes vital hits.</summary>
    const int Ready = 16013;

    /// <summary>Buff that slows the victims of a vital hit.</summary>
    const int Struck = 16012;
    /// <summary>Talent with which vital hits disarm their victims instead of slowing them.</summary>
    const int Talent = 1615100;
    /// <summary>Buff that disarms the victims of a vital hit. Replaces the slowing buff if the caster has the talent for it.</summary>
    const int TalentStruck = 1615101;

    bool IsSpecial;

    BuffInstance? Charge => Engine.BuffMgr.FindBuff(Caster, Whole(Info.ScriptArg0));

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        FireBuffOnFirstFrame(currentAttackFrame);
        if (Charge?.CurrentStackCount > 2) FireBuff(Caster, Ready);
        IsSpecial = Charge?.CurrentStackCount > 3;
        if (!IsSpecial) return true;
        Engine.BuffMgr.RemoveBuff(Caster, Ready);
        // Also a shot that hits nobody looks special. Its stacks are gone before it is shown.
        Condition.Fx.LastVitalAttackTime = Engine.Ticks;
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

    /// <summary>Only a vital hit uses up the stacks: a talent can add the fourth one during an ordinary hit.</summary>
    public override void OnAfterAttackFrame(int currentAttackFrame)
    {
        if (IsSpecial) Charge?.Abort();
    }
}
