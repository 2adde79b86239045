namespace DravGame.Skill.SkillScript;

/// <summary>Makes the shots of the caster's rifle hit the head for a while.</summary>
public class M4HeadShot : SkillScriptBase
{
    protected virtual int WeaponId => 121;
    protected virtual VFixedPoint HeadShotTime => Info.ScriptArg0;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        Caster.TurnOnState(CharacterStateType.HeadShot, HeadShotTime);
        Caster.GetBuffState<HeadShotState>(CharacterStateType.HeadShot)!.SkillID = WeaponId;
        return true;
    }
}

/// <summary>Makes the shots of skill 101, the ranger's old rifle, hit the head for some seconds.</summary>
public sealed class MoveHurt : M4HeadShot
{
    static readonly VFixedPoint headShotTime = VFixedPoint.Create(5);

    protected override int WeaponId => 101;
    protected override VFixedPoint HeadShotTime => headShotTime;
}
