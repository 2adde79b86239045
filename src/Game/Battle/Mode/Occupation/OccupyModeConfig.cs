using Engine.Visuals;

namespace DravGame;

/// <summary>
/// How fast a point is taken and held. It stands on the object "Map". Speeds are points a second; in extra time some are
/// others.
/// </summary>
public sealed class OccupyModeConfig : SceneComponent
{
    static readonly VFixedPoint one = VFixedPoint.One, hundred = VFixedPoint.Create(100);

    /// <summary>Shape of the ground around the object "Map/OccupyArea" on which heroes count.</summary>
    public SharpInfo SharpInfo = new();

    // The same on maps where a gun is fought for too.
    public VFixedPoint TurrentOccupyIncreaseSpeed;
    public Placement? TurretOccupyArea, TurretUIHangUpPoint;
    public Sprite? TurretIconSpriteAlly, TurretIconSpriteEnemy, TurretIconSpriteNormal;

    /// <summary>Seconds from the start until the point opens.</summary>
    public VFixedPoint ActiveCoolDown = one;

    /// <summary>How much faster each hero makes it, from the second one on.</summary>
    public VFixedPoint CountCoefficient = one;

    /// <summary>Speeds at which a camp gains progress on a free point, and takes away that of the other camp.</summary>
    public VFixedPoint OccupyIncreaseSpeed = one, OccupyDecreaseSpeed = one;

    public VFixedPoint MAXOccupyProgress = hundred;

    /// <summary>Speed at which a held point wins the match.</summary>
    public VFixedPoint ControlIncreaseSpeed = one;

    public VFixedPoint MaxControlProgress = hundred;

    /// <summary>Speed at which a point is taken from its holder.</summary>
    public VFixedPoint OccupyIncreaseSpeedInControl = one;

    public VFixedPoint ExtraTimeIncreaseSpeed = one, ExtraTimeDecreaseSpeed = one, ExtraTimeControlSpeed = one;

    /// <summary>Effects around the point while it is ours, theirs, and free.</summary>
    public string[] ShowEffectPaths =
    [
        "Effects/Common/eff_JianTou_Blue1.prefab", "Effects/Common/eff_JianTou_Red1.prefab", "Effects/Common/eff_JianTou_White1.prefab",
    ];

    public float ShowEffectScale = 1;

    public VFixedPoint GetSpeed(bool isOcccupySpeed, bool isOvertime, bool isIncrease)
    {
        if (!isOcccupySpeed) return isOvertime ? ExtraTimeControlSpeed : ControlIncreaseSpeed;
        if (isIncrease) return isOvertime ? ExtraTimeIncreaseSpeed : OccupyIncreaseSpeed;
        return isOvertime ? ExtraTimeDecreaseSpeed : OccupyDecreaseSpeed;
    }
}
