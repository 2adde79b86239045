namespace DravGame.Skill.SkillScript;

/// <summary>A missile that cannot be fired while the caster cannot turn.</summary>
public sealed class Missile : SkillScriptBase
{
    public override bool CanCast()
    {
        bool canCast = base.CanCast();
        return Caster.IsStatsActive(CharacterStateType.CannotRotate) ? Refuse(CastFailure.CannotRotate) : canCast;
    }
}
