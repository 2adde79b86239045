namespace DravGame.Skill.SkillScript;

/// <summary>Starts or ends the stance of a fixed gun.</summary>
public sealed class FortState : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        ToggleStance(72);
        return false;
    }
}
