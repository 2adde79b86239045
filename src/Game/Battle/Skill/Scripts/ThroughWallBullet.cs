namespace DravGame.Skill.SkillScript;

/// <summary>Lets the shots of the caster's main weapon pass through walls for a while.</summary>
public class ThroughWallBullet : SkillScriptBase
{
    protected virtual int WeaponId => 221;

    VFixedPoint ThroughWallTime => Info.ScriptArg0;

    public override void OnAfterAttackFrame(int currentAttackFrame)
    {
        Caster.TurnOnState(CharacterStateType.ThroughWall, ThroughWallTime);
        Caster.GetBuffState<ThroughWallState>(CharacterStateType.ThroughWall)!.SkillID = WeaponId;
    }
}
