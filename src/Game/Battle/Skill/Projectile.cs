namespace DravGame.Skill;

/// <summary>Flies until it hits, lands or grows old.</summary>
public partial class Projectile : Entity
{
    public static readonly VFixedPoint DefaultGravity = VFixedPoint.Create(10);
}
