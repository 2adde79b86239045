namespace DravGame.Skill;

/// <summary>Receives the events of a projectile.</summary>
public interface IProjectileStateCallback
{
    /// <summary>Called for a hit on a character or the scene. With neither, the projectile has hit a shield or reached the end of its life or range.</summary>
    void OnProjectileImpact(Projectile projectile, VInt3 impactPos, Character? impactTarget, bool impactTerrain);

    void OnProjectileBounce(Projectile projectile, VInt3 impactPos, Character? impactTarget);

    /// <summary>Called once for each projectile, at the end of its flight.</summary>
    void OnProjectileTerminate(Projectile projectile);
}
