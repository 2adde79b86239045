namespace DravGame.Skill.SkillScript;

/// <summary>Throws bombs of three kinds in turn, each with a random deviation from the aim.</summary>
public sealed class CrazySugarBomb : SugarBombVitalLogic
{
    static readonly int[] projectileIds = [1909, 19092, 19093];
    static readonly VFixedPoint spread = VFixedPoint.Create(20);

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        base.OnBeforeAttackFrame(currentAttackFrame);
        EmitProjectile(projectileIds[currentAttackFrame % projectileIds.Length], Caster.ThrowPos, GetProjectileVelocity());
        return false;
    }

    public override VInt3 GetProjectileVelocity()
    {
        VFixedPoint angle = Engine.RandomGenerator.Range(-spread, spread);
        return Turn(base.GetProjectileVelocity(), angle);
    }
}
