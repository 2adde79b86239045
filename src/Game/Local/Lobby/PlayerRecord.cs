namespace DravGame;

/// <summary>What this machine keeps of a player from one day to the next. Each desk of the lobby adds what it needs in a file of its own.</summary>
public sealed partial class PlayerRecord
{
    /// <summary>Empty until the player has a role.</summary>
    public string Name { get; set; } = "";

    public int Face { get; set; } = 1;
    public int Level { get; set; } = 1;

    /// <summary>Experience since the last level.</summary>
    public int Exp { get; set; }

    public int Gold { get; set; }
    public int Diamonds { get; set; }
    public int Tickets { get; set; }
}
