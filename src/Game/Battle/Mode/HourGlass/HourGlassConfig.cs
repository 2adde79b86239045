using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Settings of the cargo mode: where and when cargo falls, and how fast it is taken. Belongs on the object "Map". Speeds are shares
/// of the cargo per second, so that the default of 1 takes the whole cargo in a second.
/// </summary>
public sealed partial class HourGlassConfig : SceneComponent
{
    static readonly VFixedPoint one = VFixedPoint.One;

    /// <summary>Number of cargoes that wins the match.</summary>
    public int WinScore = 8;

    /// <summary>Seconds between two drops of cargo while no camp has scored yet.</summary>
    public VFixedPoint StartInterval = VFixedPoint.Create(60);
    /// <summary>Seconds between two drops of cargo until a camp has half of the winning score.</summary>
    public VFixedPoint FirstHalfInterval = VFixedPoint.Create(18);
    /// <summary>Seconds between two drops of cargo once a camp has half of the winning score.</summary>
    public VFixedPoint SecondHalfInterval = VFixedPoint.Create(9);

    /// <summary>Share of the cargo that one hero takes per second.</summary>
    public VFixedPoint OccupyIncreaseSpeed = one;
    /// <summary>Share of the cargo that one hero takes back from the other camp per second.</summary>
    public VFixedPoint OccupyDecreaseSpeed = one;

    /// <summary>Share of the cargo that one hero takes per second when the hero's camp has taken less cargo than the other.</summary>
    public VFixedPoint InferiorOccupyIncreaseSpeed = one;
    /// <summary>Share of the cargo that one hero takes back from the other camp per second when the hero's camp has taken less cargo.</summary>
    public VFixedPoint InferiorOccupyDecreaseSpeed = one;

    /// <summary>Share of the cargo that one hero takes per second in extra time.</summary>
    public VFixedPoint ExtraTimeOccupyIncreaseSpeed = one;
    /// <summary>Share of the cargo that one hero takes back from the other camp per second in extra time.</summary>
    public VFixedPoint ExtraTimeOccupyDecreaseSpeed = one;

    /// <summary>What each hero from the second one on adds to the speed at which cargo is taken, as a share of the speed of one hero.</summary>
    public VFixedPoint CountCoefficient = one;

    /// <summary>The places where cargo falls, one after another. After that the last place is used again and again.</summary>
    public List<SpotInfo> SpotInfos = [];

    public VFixedPoint GetInterval(int maxScore) =>
        maxScore == 0 ? StartInterval : maxScore < WinScore / 2 ? FirstHalfInterval : SecondHalfInterval;

    public VFixedPoint GetSpeed(bool isInferior, bool isIncreasing, int count, bool isExtraTime)
    {
        VFixedPoint speed = isExtraTime ? (isIncreasing ? ExtraTimeOccupyIncreaseSpeed : ExtraTimeOccupyDecreaseSpeed)
            : isInferior ? (isIncreasing ? InferiorOccupyIncreaseSpeed : InferiorOccupyDecreaseSpeed)
            : isIncreasing ? OccupyIncreaseSpeed : OccupyDecreaseSpeed;
        return count > 1 ? speed + CountCoefficient * (count - 1) * speed : speed;
    }
}
