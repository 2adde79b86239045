namespace DravGame;

public sealed class LockstepStatistics
{
    /// <summary>Number of frames that arrived as backup copies together with a newer frame.</summary>
    public int RedundantFrames;

    /// <summary>Number of missing frames that had to be requested several times.</summary>
    public int TotalContinuousLossTimes;
}
