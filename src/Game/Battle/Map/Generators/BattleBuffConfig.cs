namespace DravGame;

/// <summary>A buff that works at a place of the map for part of the match.</summary>
[Saved]
public sealed class BattleBuffConfig
{
    /// <summary>Seconds from the start of the match.</summary>
    public float BeginTime, FinishTime;

    public Placement? Center;
    public int BuffId;

    /// <summary>For whoever draws the map; the match reads neither.</summary>
    public string Descriptin = "";
    public bool Debug = true;
}
