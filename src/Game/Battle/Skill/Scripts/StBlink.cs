namespace DravGame.Skill.SkillScript;

/// <summary>Is at the aimed place at once, and looks where he looked.</summary>
public sealed class StBlink : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (Caster.IsOnGround) Caster.SetPosition(BlinkTarget);
        return false;
    }
}
