namespace DravGame.Skill.SkillScript;

/// <summary>Each shot puts its caster back to the first of two stages of waiting.</summary>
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
