using System;
using System.Globalization;
using System.Linq;
using System.Text;
using DravNet;

namespace DravGame;

/// <summary>A part of the game server's lobby: handles the requests of one subject, and sends its messages.</summary>
abstract class Desk(LocalLobby lobby)
{
    /// <summary>Letters and signs without a picture, which a name could consist of.</summary>
    const string Fillers = "\u034F\u115F\u1160\u2800\u3164\uFFA0\uFFFC";

    protected LocalLobby Lobby { get; } = lobby;

    /// <summary>Called in each update of the servers, many times a second.</summary>
    public virtual void Update(double seconds) { }

    /// <summary>
    /// Returns a player's text in one line, without invisible characters and with the same blank everywhere: two different names could look the same otherwise.
    /// </summary>
    protected static string LineOf(string? text, int longest)
    {
        string line = string.Concat((text ?? "").EnumerateRunes().Where(IsVisible)
            .Select(static letter => Rune.IsSeparator(letter) ? " " : letter.ToString())).Trim();
        if (line.Length <= longest) return line;
        return line[..(char.IsHighSurrogate(line[longest - 1]) ? longest - 1 : longest)];
    }

    /// <summary>
    /// Returns what players see of a name, to compare names: clients leave out accents that are characters of their own when their fonts lack them, as most do.
    /// </summary>
    protected static string SeenOf(string? name) => string.Concat(LineOf(name, int.MaxValue).EnumerateRunes()
        .Where(static letter => Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark)));

    static bool IsVisible(Rune letter) => Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.Control or UnicodeCategory.Format)
        && letter.Value is not (>= 0xFE00 and <= 0xFE0F or >= 0xE0100 and <= 0xE01EF) && !Fillers.EnumerateRunes().Contains(letter);

    /// <summary>Adds to a number of a player's record. The sum stays at the highest possible number, since it would turn negative above that.</summary>
    protected static int Sum(int number, int more) => int.CreateSaturating((long)number + more);

    protected void On<T>(OpCode request, Action<LocalPlayer, T> answer) =>
        Lobby.Answer(request, (player, message) => answer(player, ProtoUtil.DeserializeProto<T>(message)));
}
