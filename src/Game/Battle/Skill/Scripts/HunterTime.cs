namespace DravGame.Skill.SkillScript;

/// <summary>Lets the shots of another weapon pass through walls for a while.</summary>
public sealed class HunterTime : ThroughWallBullet
{
    protected override int WeaponId => 2221;
}
