using System;
using System.Globalization;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>One subject of the lobby at this machine's game server: the requests it answers, and the notices it sends.</summary>
abstract class Desk(LocalLobby lobby)
{
    protected LocalLobby Lobby { get; } = lobby;

    /// <summary>Called many times a second.</summary>
    public virtual void Update(double seconds) { }

    /// <summary>What a player wrote, as one line without letters that nobody sees: with them one name could look like another.</summary>
    protected static string LineOf(string? text, int longest)
    {
        string line = new string([.. (text ?? "").Where(static letter => !char.IsControl(letter) && char.GetUnicodeCategory(letter) != UnicodeCategory.Format)]).Trim();
        if (line.Length <= longest) return line;
        return line[..(char.IsHighSurrogate(line[longest - 1]) ? longest - 1 : longest)];
    }

    protected void On<T>(OpCode request, Action<LocalPlayer, T> answer) =>
        Lobby.Answer(request, (player, message) => answer(player, ProtoUtil.DeserializeProto<T>(message)));
}
