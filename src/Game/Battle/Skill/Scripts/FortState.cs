namespace DravGame.Skill.SkillScript;

/// <summary>Digs in, or breaks up again.</summary>
public sealed class FortState : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        ToggleStance(72);
        return false;
    }
}
