namespace DravGame.Skill;

/// <summary>Describes one hit of a skill on a character: where it comes from, what can stop it, and how strong it is.</summary>
public struct DamageStatics
{
    /// <summary>Point where the shot was fired, or where its projectile struck.</summary>
    public VInt3 FirePosition;

    /// <summary>Start of the line on which walls and shields can stop the hit.</summary>
    public VInt3 FromPosition;
    /// <summary>End of the line on which walls and shields can stop the hit.</summary>
    public VInt3 TargetPosition;

    /// <summary>Whether walls stop the hit.</summary>
    public bool IsPhysics;

    public bool IsAoe, IsHeadshot;

    /// <summary>Strength of the hit: 0 for the skill's least damage, 1 for its full damage.</summary>
    public VFixedPoint RangeRatio;

    public Projectile? Projectile;
}
