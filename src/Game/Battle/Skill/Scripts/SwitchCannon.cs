namespace DravGame.Skill.SkillScript;

/// <summary>Switches the cannon to its other way of firing, and back.</summary>
public sealed class SwitchCannon : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        ToggleStance(14021);
        return false;
    }
}
