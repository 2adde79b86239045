namespace DravGame.Skill.SkillScript;

/// <summary>Fires only from a firm stand.</summary>
public sealed class LaserCannon : SkillScriptBase
{
    public override bool CanCast() => Caster.IsOnGround && base.CanCast();
}
