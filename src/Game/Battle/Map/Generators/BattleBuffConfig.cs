namespace DravGame;

/// <summary>A buff that works at a place of the map for part of the match.</summary>
[Saved]
public sealed class BattleBuffConfig
{
    /// <summary>Match time at which the buff begins, in seconds.</summary>
    public float BeginTime;

    /// <summary>Match time at which the buff ends, in seconds.</summary>
    public float FinishTime;

    public Placement? Center;
    public int BuffId;

    // Notes for the map's designers. The match does not use them.
    public string Descriptin = "";
    public bool Debug = true;
}
