namespace DravGame.Skill.SkillScript;

/// <summary>Nobody fires it who cannot turn.</summary>
public sealed class Missile : SkillScriptBase
{
    public override bool CanCast()
    {
        bool canCast = base.CanCast();
        return Caster.IsStatsActive(CharacterStateType.CannotRotate) ? Refuse(CastFailure.CannotRotate) : canCast;
    }
}
