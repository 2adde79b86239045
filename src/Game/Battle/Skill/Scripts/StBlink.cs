namespace DravGame.Skill.SkillScript;

/// <summary>Moves the caster to the aimed place at once, without turning.</summary>
public sealed class StBlink : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (Caster.IsOnGround) Caster.SetPosition(BlinkTarget);
        return false;
    }
}
