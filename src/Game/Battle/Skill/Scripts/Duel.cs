namespace DravGame.Skill.SkillScript;

/// <summary>Binds the caster and its target to each other.</summary>
public sealed class Duel : SkillScriptBase
{
    const int Challenger = 23091, Bound = 23098;

    /// <summary>Buff on the caster, and the one that takes its place with a talent.</summary>
    const int Resolve = 23092, Talent = 2399130, TalentResolve = 2399131;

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
