namespace DravGame.Skill.SkillScript;

/// <summary>Is at the aimed place at once, and looks where he looked.</summary>
public sealed class StBlink : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        // Not by the way there: he may have walked on since he aimed, and would end in a wall.
        if (Caster.IsOnGround) Caster.SetPosition(Result.AimedPosition);
        return false;
    }
}
