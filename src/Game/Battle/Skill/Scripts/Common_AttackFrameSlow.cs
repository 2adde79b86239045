namespace DravGame.Skill.SkillScript;

/// <summary>A skill that gives its caster a buff when it fires, mostly one that slows. The skill's last script argument is the buff's id.</summary>
public sealed class Common_AttackFrameSlow : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        FireBuffOnFirstFrame(currentAttackFrame);
        return true;
    }
}
