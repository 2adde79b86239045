using System;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>One subject of the lobby at this machine's game server: the requests it answers, and the notices it sends.</summary>
abstract class Desk(LocalLobby lobby)
{
    protected LocalLobby Lobby { get; } = lobby;

    /// <summary>Called many times a second.</summary>
    public virtual void Update(double seconds) { }

    /// <summary>What a player wrote, as one line without control characters.</summary>
    protected static string LineOf(string? text, int longest) => new([.. (text ?? "").Trim().Where(static letter => !char.IsControl(letter)).Take(longest)]);

    protected void On<T>(OpCode request, Action<LocalPlayer, T> answer) =>
        Lobby.Answer(request, (player, message) => answer(player, ProtoUtil.DeserializeProto<T>(message)));
}
