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

    /// <summary>Seconds between two falls of cargo until a camp has scored.</summary>
    public VFixedPoint StartInterval = VFixedPoint.Create(60);
    /// <summary>Seconds between two falls of cargo until a camp has half of the winning score.</summary>
    public VFixedPoint FirstHalfInterval = VFixedPoint.Create(18);
    /// <summary>Seconds between two falls of cargo once a camp has half of the winning score.</summary>
    public VFixedPoint SecondHalfInterval = VFixedPoint.Create(9);

    /// <summary>Speed at which a camp gains progress.</summary>
    public VFixedPoint OccupyIncreaseSpeed = one;
    /// <summary>Speed at which a camp removes the progress of the other camp.</summary>
    public VFixedPoint OccupyDecreaseSpeed = one;

    /// <summary>Speed at which the camp with less cargo gains progress.</summary>
    public VFixedPoint InferiorOccupyIncreaseSpeed = one;
    /// <summary>Speed at which the camp with less cargo removes the progress of the other camp.</summary>
    public VFixedPoint InferiorOccupyDecreaseSpeed = one;

    /// <summary>Speed at which a camp gains progress in extra time.</summary>
    public VFixedPoint ExtraTimeOccupyIncreaseSpeed = one;
    /// <summary>Speed at which a camp removes the progress of the other camp in extra time.</summary>
    public VFixedPoint ExtraTimeOccupyDecreaseSpeed = one;

    /// <summary>Extra speed for each hero from the second one on, as a share of the speed of one hero.</summary>
    public VFixedPoint CountCoefficient = one;

    /// <summary>The places where cargo falls, one after another. From then on the last place is used.</summary>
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
