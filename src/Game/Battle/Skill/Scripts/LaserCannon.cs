namespace DravGame.Skill.SkillScript;

/// <summary>A cannon that can be fired only while the caster stands on the ground.</summary>
public sealed class LaserCannon : SkillScriptBase
{
    public override bool CanCast() => Caster.IsOnGround && base.CanCast();
}
