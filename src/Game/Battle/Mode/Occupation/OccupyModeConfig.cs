using Engine.Visuals;

namespace DravGame;

/// <summary>
/// Settings of a capture point: how fast it is captured and held. Belongs on the object "Map". Speeds are points of progress per second; some have a variant
/// for extra time.
/// </summary>
public sealed class OccupyModeConfig : SceneComponent
{
    static readonly VFixedPoint one = VFixedPoint.One, hundred = VFixedPoint.Create(100);

    /// <summary>Shape of the ground around the object "Map/OccupyArea" on which heroes count as standing at the capture point.</summary>
    public SharpInfo SharpInfo = new();

    /// <summary>Points of progress that a camp alone at the gun turret's switch gains per logic frame. Only for maps with a turret.</summary>
    public VFixedPoint TurrentOccupyIncreaseSpeed;
    /// <summary>Position and size of the area in which heroes take the gun turret's switch.</summary>
    public Placement? TurretOccupyArea;
    /// <summary>Place at which the progress in taking the gun turret's switch is shown.</summary>
    public Placement? TurretUIHangUpPoint;
    /// <summary>Icon for a gun turret that the camp of the played or watched hero has taken.</summary>
    public Sprite? TurretIconSpriteAlly;
    /// <summary>Icon for a gun turret that the other camp has taken.</summary>
    public Sprite? TurretIconSpriteEnemy;
    /// <summary>Icon for a gun turret that no camp has taken.</summary>
    public Sprite? TurretIconSpriteNormal;

    /// <summary>Seconds from the start of the match until the capture point opens.</summary>
    public VFixedPoint ActiveCoolDown = one;

    /// <summary>What each hero adds to the speed of capture when two or more stand at the capture point, as a share of the speed of one hero.</summary>
    public VFixedPoint CountCoefficient = one;

    /// <summary>Points of progress that one hero gains per second at a capture point that no camp holds.</summary>
    public VFixedPoint OccupyIncreaseSpeed = one;
    /// <summary>Points of progress that one hero takes from the other camp per second at a capture point that no camp holds.</summary>
    public VFixedPoint OccupyDecreaseSpeed = one;

    public VFixedPoint MAXOccupyProgress = hundred;

    /// <summary>Points of control that the camp that holds the capture point gains per second. With enough points the camp wins.</summary>
    public VFixedPoint ControlIncreaseSpeed = one;

    public VFixedPoint MaxControlProgress = hundred;

    /// <summary>Points of progress that one hero gains per second at a capture point that a camp holds. The other camp loses as many.</summary>
    public VFixedPoint OccupyIncreaseSpeedInControl = one;

    public VFixedPoint ExtraTimeIncreaseSpeed = one, ExtraTimeDecreaseSpeed = one, ExtraTimeControlSpeed = one;

    /// <summary>
    /// Paths of the three effects that mark the capture point. The first is shown while the camp of the played or watched hero holds the point, the second
    /// while the other camp does, the third while no camp does.
    /// </summary>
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
