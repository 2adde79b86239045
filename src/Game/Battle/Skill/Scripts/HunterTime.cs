namespace DravGame.Skill.SkillScript;

/// <summary>Lets the caster's oar pass through walls for a while. A caster who has a lighter one in the left hand takes the oar again.</summary>
public sealed class HunterTime : ThroughWallBullet
{
    protected override int WeaponId => 2221;

    public override void OnAfterAttackFrame(int currentAttackFrame)
    {
        PutInSlot(Character.MainSkillSlot, WeaponId);
        base.OnAfterAttackFrame(currentAttackFrame);
    }
}
