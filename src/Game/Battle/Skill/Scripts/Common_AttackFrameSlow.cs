namespace DravGame.Skill.SkillScript;

/// <summary>A skill that starts by giving the caster the buff whose id is its last script argument, mostly one that slows.</summary>
public sealed class Common_AttackFrameSlow : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        FireBuffOnFirstFrame(currentAttackFrame);
        return true;
    }
}
