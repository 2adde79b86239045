namespace DravGame.Skill.SkillScript;

/// <summary>A rifle whose every shot resets the caster's two-stage buff to its first stage.</summary>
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
