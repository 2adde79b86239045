namespace DravGame.Skill.SkillScript;

/// <summary>A rifle that puts the caster back to the first of two waiting stages with each shot.</summary>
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
