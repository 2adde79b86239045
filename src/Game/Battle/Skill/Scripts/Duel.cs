namespace DravGame.Skill.SkillScript;

/// <summary>Binds the caster and the target to each other by buffs.</summary>
public sealed class Duel : SkillScriptBase
{
    const int Challenger = 23091, Bound = 23098;

    /// <summary>Buff for the caster during the duel. A caster with the talent for it gets another one instead.</summary>
    const int Resolve = 23092;
    /// <summary>Talent with which the caster gets the buff <see cref="TalentResolve"/> during the duel instead of <see cref="Resolve"/>.</summary>
    const int Talent = 2399130;
    /// <summary>Buff for the caster during the duel when having the talent for it.</summary>
    const int TalentResolve = 2399131;

    static readonly int[] challengedBuffs = [23094, 23097, 23099];

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (Result.LockedChar is not { } target) return true;
        BuffMgr buffs = Engine.BuffMgr;
        buffs.AddBuff(target, Caster, Challenger, 0, false);
        buffs.AddBuff(target, Caster, Bound, 0, false);
        buffs.AddBuff(Caster, target, Bound, 0, false);
        foreach (int buff in challengedBuffs) FireBuff(target, buff);
        FireBuff(Caster, HasBuff(Caster, Talent) ? TalentResolve : Resolve);
        return true;
    }
}
