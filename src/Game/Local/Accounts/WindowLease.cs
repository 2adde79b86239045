using System.Threading;

namespace DravGame;

/// <summary>An account in the hands of a window, for as long as that is open. Gateway and game server use it on threads of their own.</summary>
sealed class WindowLease(string token, string proof, PlayerRecord? brought)
{
    PlayerRecord? brought = brought;
    string? news;

    /// <summary>Proves to the game server that a client belongs to this window.</summary>
    public string Token => token;

    /// <summary>Of the window's key. The player's record keeps it.</summary>
    public string Proof => proof;

    public bool HasRecord => brought is not null;

    /// <summary>The window is open, and keeps the player's record as it is told.</summary>
    public bool Listens { get; set; } = true;

    /// <summary>The player's record as their folder has it. It counts at the first log-in only.</summary>
    public PlayerRecord? TakeRecord() => Interlocked.Exchange(ref brought, null);

    /// <summary>The player's record has changed: the window keeps it, too.</summary>
    public void Send(string record)
    {
        if (Listens) Interlocked.Exchange(ref news, record);
    }

    public string? TakeNews() => Interlocked.Exchange(ref news, null);
}
