namespace DravGame.Skill.SkillScript;

/// <summary>Lets the caster see farther for a while.</summary>
public sealed class BroadenView : SkillScriptBase
{
    VFixedPoint SkillTime => Info.ScriptArg0;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        Caster.TurnOnState(CharacterStateType.ControlVRange, SkillTime);
        return false;
    }
}
