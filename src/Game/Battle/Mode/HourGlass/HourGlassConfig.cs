using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Where and when cargo falls, and how fast it is taken. It stands on the object "Map". Speeds are shares of the cargo a
/// second: the defaults take it at once.
/// </summary>
public sealed partial class HourGlassConfig : SceneComponent
{
    static readonly VFixedPoint one = VFixedPoint.One;

    /// <summary>Cargo that wins the match.</summary>
    public int WinScore = 8;

    /// <summary>Seconds between two falls: before anybody has scored, until half of what wins is reached, and from then on.</summary>
    public VFixedPoint StartInterval = VFixedPoint.Create(60), FirstHalfInterval = VFixedPoint.Create(18), SecondHalfInterval = VFixedPoint.Create(9);

    /// <summary>Speeds at which a camp gains progress, and takes away that of the other camp.</summary>
    public VFixedPoint OccupyIncreaseSpeed = one, OccupyDecreaseSpeed = one;

    /// <summary>The same for the camp that is behind.</summary>
    public VFixedPoint InferiorOccupyIncreaseSpeed = one, InferiorOccupyDecreaseSpeed = one;

    /// <summary>The same for both in extra time.</summary>
    public VFixedPoint ExtraTimeOccupyIncreaseSpeed = one, ExtraTimeOccupyDecreaseSpeed = one;

    /// <summary>How much faster each hero makes it, from the second one on.</summary>
    public VFixedPoint CountCoefficient = one;

    /// <summary>Used one after the other; the last one serves from then on.</summary>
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
