namespace DravGame;

/// <summary>Kills by one player since this record was last reset: either of all other players, or of one other player.</summary>
public sealed class KillRecord
{
    public int Count;

    /// <summary>Number of a player's kills that followed one another quickly.</summary>
    public int CountinusCount;

    public int lastKillTick;
}
