using System.Threading;

namespace DravGame;

/// <summary>A window's right to use an account, for as long as the window is open. The gateway and the game server use it on different threads.</summary>
sealed class WindowLease(string token, string proof, PlayerRecord? brought)
{
    PlayerRecord? brought = brought;
    string? news;

    /// <summary>Secret with which a client proves to the game server that it belongs to this window.</summary>
    public string Token => token;

    /// <summary>Hash of the player's key. The player's record stores it, too.</summary>
    public string Proof => proof;

    public bool HasRecord => brought is not null;

    /// <summary>True until the window has closed. Only an open window receives changes of the player's record.</summary>
    public bool IsOpen { get; set; } = true;

    /// <summary>
    /// Returns the player's record that the window has brought, and null from the second call on: it is only compared at the first log-in.
    /// </summary>
    public PlayerRecord? TakeRecord() => Interlocked.Exchange(ref brought, null);

    /// <summary>Sends the changed record of the player to the window, which saves it.</summary>
    public void Send(string record)
    {
        if (IsOpen) Interlocked.Exchange(ref news, record);
    }

    public string? TakeNews() => Interlocked.Exchange(ref news, null);
}
