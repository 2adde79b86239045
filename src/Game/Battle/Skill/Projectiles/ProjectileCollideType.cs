namespace DravGame;

/// <summary>What a projectile runs into. Shields stop every kind.</summary>
public enum ProjectileCollideType
{
    All,
    Terrain,
    Character,
}
