namespace DravGame.Skill;

/// <summary>How a hit of a skill came about.</summary>
public struct DamageStatics
{
    /// <summary>Where the shot was fired, or where its projectile struck.</summary>
    public VInt3 FirePosition;

    /// <summary>Walls and shields between these two may stop the hit.</summary>
    public VInt3 FromPosition, TargetPosition;

    /// <summary>Walls do stop it.</summary>
    public bool IsPhysics;

    public bool IsAoe, IsHeadshot;

    /// <summary>From the least damage at 0 to the full at 1.</summary>
    public VFixedPoint RangeRatio;

    public Projectile? Projectile;
}
