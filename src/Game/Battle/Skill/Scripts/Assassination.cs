namespace DravGame.Skill.SkillScript;

/// <summary>Strikes its target from where that stands.</summary>
public sealed class Assassination : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (Result.LockedChar is not { } target) return false;
        Caster.SetPosition(target.Position);
        return true;
    }
}
