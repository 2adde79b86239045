namespace DravGame;

public sealed class LockstepStatistics
{
    /// <summary>Frames that came along with a newer one, for safety.</summary>
    public int RedundantFrames;

    /// <summary>Gaps that had to be asked for again and again.</summary>
    public int TotalContinuousLossTimes;
}
