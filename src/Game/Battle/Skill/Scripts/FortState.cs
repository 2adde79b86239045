namespace DravGame.Skill.SkillScript;

/// <summary>Makes the caster enter or leave a stance in which it cannot walk and fires only in an arc before it.</summary>
public sealed class FortState : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        ToggleStance(72);
        return false;
    }
}
