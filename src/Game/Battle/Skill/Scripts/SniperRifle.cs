namespace DravGame.Skill.SkillScript;

/// <summary>A rifle with a buff that makes heads easier to hit. Each shot removes the buff, which comes back after a moment without shots.</summary>
public sealed class SniperRifle : SkillScriptBase
{
    const int FirstStage = 2002, SecondStage = 2003;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        Engine.BuffMgr.RemoveBuff(Caster, FirstStage);
        Engine.BuffMgr.RemoveBuff(Caster, SecondStage);
        FireBuff(Caster, FirstStage);
        return true;
    }
}
