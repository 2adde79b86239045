namespace DravGame.Skill.SkillScript;

/// <summary>Throws three bombs side by side. Each attack frame uses another kind of bomb.</summary>
public sealed class ScoutDroneBomb : SkillScriptBase
{
    static readonly int[] projectileIds = [2109, 21092, 21093];

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        int id = projectileIds[currentAttackFrame % projectileIds.Length];
        VInt3 velocity = GetProjectileVelocity();
        EmitProjectile(id, Caster.ThrowPos, Turn(velocity, -Info.ScriptArg0));
        EmitProjectile(id, Caster.ThrowPos, velocity);
        EmitProjectile(id, Caster.ThrowPos, Turn(velocity, Info.ScriptArg0));
        return false;
    }
}
