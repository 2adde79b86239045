namespace DravGame.Skill.SkillScript;

/// <summary>Moves the caster to the aimed place at once.</summary>
public sealed class Blink : SkillScriptBase
{
    public override bool CanCast() => Caster.IsOnGround && base.CanCast();

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (!Caster.IsOnGround) return false;
        Caster.SetFaceDirection(Caster.SkillCastDir);
        Caster.SetPosition(BlinkTarget);
        return false;
    }
}
