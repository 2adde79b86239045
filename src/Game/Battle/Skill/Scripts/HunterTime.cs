namespace DravGame.Skill.SkillScript;

/// <summary>The same for another weapon.</summary>
public sealed class HunterTime : ThroughWallBullet
{
    protected override int WeaponId => 2221;
}
