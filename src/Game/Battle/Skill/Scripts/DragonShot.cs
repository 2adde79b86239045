namespace DravGame.Skill.SkillScript;

/// <summary>A single shot before which the caster stands still for a while.</summary>
public sealed class DragonShot : SkillScriptBase
{
    static readonly VFixedPoint standTime = VFixedPoint.Create(1.4f);

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (currentAttackFrame == 0) Brace(standTime);
        return currentAttackFrame == 1;
    }
}
