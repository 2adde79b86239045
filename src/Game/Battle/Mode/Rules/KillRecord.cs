namespace DravGame;

/// <summary>Counts the kills of one player since the last reset. Some records count all victims, others a single one.</summary>
public sealed class KillRecord
{
    public int Count;

    /// <summary>Number of a player's kills that followed one another quickly.</summary>
    public int CountinusCount;

    public int lastKillTick;
}
