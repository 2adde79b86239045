namespace DravGame;

/// <summary>Durations, in seconds, of the steps that show a result.</summary>
public static class SettlementTimeSettings
{
    public const float survivalResultRankDuration = 2;
    public const float settleResultAnimStateDuration = 8;
    public const float settleResultAnimTeachingStateDuration = 0.5f;
}
