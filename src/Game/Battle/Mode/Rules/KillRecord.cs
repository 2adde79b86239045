namespace DravGame;

/// <summary>What one player has done to others, or to one other, without an end in between.</summary>
public sealed class KillRecord
{
    public int Count;

    /// <summary>Those that came quickly one after another.</summary>
    public int CountinusCount;

    public int lastKillTick;
}
