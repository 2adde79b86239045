namespace DravGame.Skill.SkillScript;

/// <summary>A skill that starts with the buff in its last script argument, which mostly slows the caster.</summary>
public sealed class Common_AttackFrameSlow : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        FireBuffOnFirstFrame(currentAttackFrame);
        return true;
    }
}
