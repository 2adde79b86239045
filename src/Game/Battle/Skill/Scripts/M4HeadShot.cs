namespace DravGame.Skill.SkillScript;

/// <summary>For a while the shots of the caster's rifle hit the head.</summary>
public sealed class M4HeadShot : SkillScriptBase
{
    const int RifleID = 121;

    VFixedPoint HeadShotTime => Info.ScriptArg0;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        Caster.TurnOnState(CharacterStateType.HeadShot, HeadShotTime);
        Caster.GetBuffState<HeadShotState>(CharacterStateType.HeadShot)!.SkillID = RifleID;
        return true;
    }
}
