namespace DravGame.Skill.SkillScript;

/// <summary>Begins with the buff that its fifth argument names, mostly one that slows the caster.</summary>
public sealed class Common_AttackFrameSlow : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        FireBuffOnFirstFrame(currentAttackFrame);
        return true;
    }
}
