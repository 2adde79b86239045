namespace DravGame.Skill;

/// <summary>Hears what becomes of a projectile.</summary>
public interface IProjectileStateCallback
{
    /// <summary>It hit a character or the scene, or with neither a shield or the end of its life or range.</summary>
    void OnProjectileImpact(Projectile projectile, VInt3 impactPos, Character? impactTarget, bool impactTerrain);

    void OnProjectileBounce(Projectile projectile, VInt3 impactPos, Character? impactTarget);

    /// <summary>Once for each projectile.</summary>
    void OnProjectileTerminate(Projectile projectile);
}
