using System;
using System.Globalization;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>A part of the game server's lobby: handles the requests of one subject, and sends its messages.</summary>
abstract class Desk(LocalLobby lobby)
{
    protected LocalLobby Lobby { get; } = lobby;

    /// <summary>Called in each update of the servers, many times a second.</summary>
    public virtual void Update(double seconds) { }

    /// <summary>Returns a player's text in one line, without invisible characters: these could make two different names look the same.</summary>
    protected static string LineOf(string? text, int longest)
    {
        char[] visible = [.. (text ?? "").Where(static letter => !char.IsControl(letter) && char.GetUnicodeCategory(letter) != UnicodeCategory.Format)];
        string line = new string(visible).Trim();
        if (line.Length <= longest) return line;
        return line[..(char.IsHighSurrogate(line[longest - 1]) ? longest - 1 : longest)];
    }

    /// <summary>Adds to a number of a player's record. The sum stays at the highest possible number, since it would turn negative above that.</summary>
    protected static int Sum(int number, int more) => int.CreateSaturating((long)number + more);

    protected void On<T>(OpCode request, Action<LocalPlayer, T> answer) =>
        Lobby.Answer(request, (player, message) => answer(player, ProtoUtil.DeserializeProto<T>(message)));
}
