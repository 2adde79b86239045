namespace DravGame;

/// <summary>What a projectile collides with. Shields stop all projectiles.</summary>
public enum ProjectileCollideType
{
    All,
    Terrain,
    Character,
}
