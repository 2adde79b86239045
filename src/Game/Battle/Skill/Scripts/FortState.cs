namespace DravGame.Skill.SkillScript;

/// <summary>Makes the caster take or leave the stance for a fixed gun.</summary>
public sealed class FortState : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        ToggleStance(72);
        return false;
    }
}
