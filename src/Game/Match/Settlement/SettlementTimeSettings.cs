namespace DravGame;

/// <summary>How long, in seconds, the steps of a result take.</summary>
public static class SettlementTimeSettings
{
    public const float survivalResultRankDuration = 2;
    public const float survivalResultDeathTipDelay = survivalResultRankDuration;
    public const float settleResultAnimStateDuration = 8;
    public const float settleResultAnimTeachingStateDuration = 0.5f;
}
