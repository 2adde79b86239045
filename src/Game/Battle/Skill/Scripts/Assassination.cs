namespace DravGame.Skill.SkillScript;

/// <summary>Moves the caster to the target's position and strikes there.</summary>
public sealed class Assassination : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (Result.LockedChar is not { } target) return false;
        Caster.SetPosition(target.Position);
        return true;
    }
}
