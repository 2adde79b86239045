namespace DravGame.Skill.SkillScript;

/// <summary>Lets the strokes of the caster's oar pass through walls for a while.</summary>
public sealed class HunterTime : ThroughWallBullet
{
    protected override int WeaponId => 2221;
}
