namespace DravGame.Skill.SkillScript;

/// <summary>Changes how the cannon fires.</summary>
public sealed class SwitchCannon : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        ToggleStance(14021);
        return false;
    }
}
