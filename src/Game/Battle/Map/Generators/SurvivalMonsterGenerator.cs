namespace DravGame;

/// <summary>Drops monsters from the sky onto ground that will still be safe.</summary>
public sealed class SurvivalMonsterGenerator : FixedTimeMonsterGenerator
{
    /// <summary>The cue at the landing point; 0 for none.</summary>
    public int PreShowCmtID = 10000044;

    /// <summary>Seconds before the landing at which the two parts of its preview begin.</summary>
    public float PreReadyTime, PreGenerateTime;
}
