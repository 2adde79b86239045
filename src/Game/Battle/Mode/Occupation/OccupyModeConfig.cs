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

    // Settings for maps on which the camps fight for a gun turret as well.
    public VFixedPoint TurrentOccupyIncreaseSpeed;
    public Placement? TurretOccupyArea, TurretUIHangUpPoint;
    public Sprite? TurretIconSpriteAlly, TurretIconSpriteEnemy, TurretIconSpriteNormal;

    /// <summary>Seconds from the start of the match until the capture point opens.</summary>
    public VFixedPoint ActiveCoolDown = one;

    /// <summary>What each hero adds to the speed of capture when two or more stand at the capture point, as a share of the speed of one hero.</summary>
    public VFixedPoint CountCoefficient = one;

    /// <summary>Points of progress that one hero gains per second at a capture point that no camp holds.</summary>
    public VFixedPoint OccupyIncreaseSpeed = one;
    /// <summary>Points of progress that one hero takes from the other camp per second at a capture point that no camp holds.</summary>
    public VFixedPoint OccupyDecreaseSpeed = one;

    public VFixedPoint MAXOccupyProgress = hundred;

    /// <summary>Points of control that the camp that holds the capture point gains per second; MaxControlProgress of them win the match.</summary>
    public VFixedPoint ControlIncreaseSpeed = one;

    public VFixedPoint MaxControlProgress = hundred;

    /// <summary>Points of progress that one hero gains per second at a capture point that a camp holds. The other camp loses as many.</summary>
    public VFixedPoint OccupyIncreaseSpeedInControl = one;

    public VFixedPoint ExtraTimeIncreaseSpeed = one, ExtraTimeDecreaseSpeed = one, ExtraTimeControlSpeed = one;

    /// <summary>
    /// Paths of the rings shown around the capture point: while the camp of the played or watched hero holds it, while the other camp does, and while it is
    /// free.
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
