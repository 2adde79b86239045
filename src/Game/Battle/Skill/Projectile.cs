namespace DravGame.Skill;

/// <summary>Flies until it hits, lands or grows old.</summary>
public partial class Projectile : Entity
{
    public static readonly VFixedPoint DefaultGravity = VFixedPoint.Create(10);

    /// <summary>As it was launched.</summary>
    public ProjectileInfo Info { get; private set; }

    public struct ProjectileInfo
    {
        /// <summary>Both are 0 when there is nobody.</summary>
        public int CasterIndex, LockTargetIndex;

        public int SkillId;

        /// <summary>The projectile's row.</summary>
        public int Id;

        public VInt3 Position, Velocity;
        public VFixedPoint GravityScale;

        /// <summary>Seconds; 0 or less for no limit.</summary>
        public VFixedPoint LifeTime;
    }
}
