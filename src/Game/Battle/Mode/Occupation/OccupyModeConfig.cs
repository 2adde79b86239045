using Engine.Visuals;

namespace DravGame;

/// <summary>
/// Settings of a point: how fast it is captured and held. Belongs on the object "Map". Speeds are points of progress per second; some
/// have a variant for extra time.
/// </summary>
public sealed class OccupyModeConfig : SceneComponent
{
    static readonly VFixedPoint one = VFixedPoint.One, hundred = VFixedPoint.Create(100);

    /// <summary>Shape of the ground around the object "Map/OccupyArea" on which heroes count.</summary>
    public SharpInfo SharpInfo = new();

    // Settings for maps on which the camps fight for a gun as well.
    public VFixedPoint TurrentOccupyIncreaseSpeed;
    public Placement? TurretOccupyArea, TurretUIHangUpPoint;
    public Sprite? TurretIconSpriteAlly, TurretIconSpriteEnemy, TurretIconSpriteNormal;

    /// <summary>Seconds from the start until the point opens.</summary>
    public VFixedPoint ActiveCoolDown = one;

    /// <summary>Extra speed per hero when two or more heroes stand at the point, as a share of the speed of one hero.</summary>
    public VFixedPoint CountCoefficient = one;

    /// <summary>Speed at which a camp gains progress on a free point.</summary>
    public VFixedPoint OccupyIncreaseSpeed = one;
    /// <summary>Speed at which a camp removes the progress of the other camp on a free point.</summary>
    public VFixedPoint OccupyDecreaseSpeed = one;

    public VFixedPoint MAXOccupyProgress = hundred;

    /// <summary>Speed at which a held point wins the match.</summary>
    public VFixedPoint ControlIncreaseSpeed = one;

    public VFixedPoint MaxControlProgress = hundred;

    /// <summary>Speed at which a point is taken from its holder.</summary>
    public VFixedPoint OccupyIncreaseSpeedInControl = one;

    public VFixedPoint ExtraTimeIncreaseSpeed = one, ExtraTimeDecreaseSpeed = one, ExtraTimeControlSpeed = one;

    /// <summary>Paths of the effects around the point while the viewer's camp holds it, while the enemy does, and while it is free.</summary>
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
