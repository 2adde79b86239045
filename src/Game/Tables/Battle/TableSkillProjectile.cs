using ClientDataBase;

namespace DravGame;

/// <summary>How a projectile flies, collides and ends.</summary>
[Table("SkillProjectile")]
public sealed class TableSkillProjectile : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int ID { get; set; }
    [Column(2)] public bool isTrace { get; set; } // steers toward the skill's target
    [Column(3)] public int TakeEffectCondition { get; set; } // a ProjectileCollideType
    [Column(4)] public bool ImpactAfterCollide { get; set; } // takes effect where it meets the scene
    [Column(5)] public bool DestroyAfterImpact { get; set; } // ends at its first impact
    [Column(6)] public VFixedPoint CollisionR { get; set; } // half-width of the collision volume; 0 for throws, or some would land a step short
    [Column(7)] public VFixedPoint CollisionH { get; set; } // half-height of the collision volume
    [Column(8)] public VFixedPoint MaxDistance { get; set; } // 0 for no limit
    [Column(9)] public VFixedPoint LifeTime { get; set; } // seconds that the aim preview follows; the shot itself lives for the skill's ProjectileTime
    [Column(10)] public VFixedPoint GravityScale { get; set; } // copied to the skill of the same id
    [Column(11)] public bool StickBuilding { get; set; } // stops where it meets the scene and moves along with it
    [Column(12)] public int ActorRotateType { get; set; } // 1 turns the cue into the direction of flight
    [Column(13)] public VFixedPoint Bounciness { get; set; } // above 0 it bounces and keeps this share of its speed
    [Column(14)] public bool BounceOnXAxis { get; set; } // axes that a bounce keeps; none set keeps all three
    [Column(15)] public bool BounceOnZAxis { get; set; }
    [Column(16)] public bool BounceOnYAxis { get; set; }
    [Column(17)] public VFixedPoint MinBounceSpeed { get; set; } // a slower bounce stops it
    [Column(19), Refers(typeof(TableCMTControl))] public int ProjectileCMT { get; set; } // cue that flies along
    [Column(20), Refers(typeof(TableCMTControl))] public int SecondTrgCMT { get; set; } // cue where the projectile deals damage
    [Column(21), Refers(typeof(TableCMTControl))] public int BuildingTrgCMT { get; set; } // cue where the projectile hits the scene
    [Column(22), Refers(typeof(TableCMTControl))] public int DisappearTrgCMT { get; set; } // cue where the projectile ends without a hit
}

public sealed class TableSkillProjectileScriptable : TableLoader<TableSkillProjectileScriptable, int, TableSkillProjectile>;

public sealed class DictionaryTableSkillProjectile : SerializableDictionary<int, TableSkillProjectile>;
