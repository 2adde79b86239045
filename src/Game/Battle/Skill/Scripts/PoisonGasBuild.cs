/*
 * Turns the impact of a projectile into a summoned cloud that carries two buffs and cannot be
 * targeted.
 */
namespace DravGame.Skill.SkillScript;

/// <summary>Throws a cloud of gas, which stays on the ground for some seconds.</summary>
public sealed class PoisonGasBuild : SkillScriptBase
{
    const int SummonId = 10034, FirstBuff = 15091, SecondBuff = 15093;

    static readonly VFixedPoint LifeTime = VFixedPoint.Create(5);

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => Character.Preload(SummonId, poolCount, skinId);

    public override void OnProjectileImpact(Projectile projectile, VInt3 impactPos, Character? impactTarget, bool impactTerrain)
    {
        // Read before the base call, so the place does not depend on what that call does to the
        // projectile.
        VInt3 place = projectile.Position;
        // The base method is told that no terrain was hit, whatever impactTerrain says.
        base.OnProjectileImpact(projectile, impactPos, impactTarget, false);
        if (BuildOnGround(SummonId, place, LifeTime) is not { } gas) return;
        // Lasts as long as the life time given to the cloud.
        gas.TurnOnState(CharacterStateType.Untargettable, LifeTime);
        FireBuff(gas, FirstBuff);
        FireBuff(gas, SecondBuff);
    }
}
