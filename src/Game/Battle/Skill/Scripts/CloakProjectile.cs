namespace DravGame.Skill.SkillScript;

/// <summary>A throw that returns to the thrower, and hits every character once on each way.</summary>
public sealed class CloakProjectile : SkillScriptBase
{
    const int GoldenSkin = 1301, GoldenProjectile = 130302, ReturningProjectile = 1303;

    readonly HitList hits = new();

    public override void OnEnterAttackState()
    {
        base.OnEnterAttackState();
        hits.Clear();
    }

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (SkinId != GoldenSkin) return true;
        EmitProjectile(GoldenProjectile, Caster.EyePos, GetProjectileVelocity());
        return false;
    }

    public override void OnProjectileImpact(Projectile projectile, VInt3 impactPos, Character? impactTarget, bool impactTerrain)
    {
        if (impactTarget == Caster)
        {
            projectile.Terminate();
            return;
        }
        if (impactTarget is not null && hits.Has(impactTarget)) return;
        base.OnProjectileImpact(projectile, impactPos, impactTarget, impactTerrain);
        if (impactTarget is not null) OnEnterAoeRange(impactTarget);
    }

    /// <summary>Returns true for a character that has not been hit yet on this way: each is hit once on the way out and once on the way back.</summary>
    public override bool OnEnterAoeRange(Character target)
    {
        if (hits.Has(target)) return false;
        hits.Add(target);
        return true;
    }

    public override void OnProjectileTerminate(Projectile projectile)
    {
        hits.Clear();
        if (projectile.Info.LockTargetIndex < 1 && Caster.Alive) FireProjectileFollowBack(projectile);
    }

    /// <summary>Fires a projectile back to the caster from where the first one ended, at the speed of the first.</summary>
    void FireProjectileFollowBack(Projectile projectile)
    {
        VInt3 way = (Caster.EyePos - projectile.Position).NormalizeXZ();
        EmitProjectile(new Projectile.ProjectileInfo
        {
            Id = SkinId == GoldenSkin ? GoldenProjectile : ReturningProjectile,
            Position = projectile.Position,
            Velocity = way * projectile.Info.Velocity.magnitude,
            LockTargetIndex = Caster.CharacterIndex,
        })?.IgnoreLifeTime();
    }
}
