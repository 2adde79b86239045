using System;
using System.Linq;
using DravGame.Framework;

namespace DravGame;

/// <summary>Puts lines of the log into English, for the terminal and for "Error.txt". Some of them stand in the code as its first authors wrote them.</summary>
public static class LogPhrases
{
    /// <summary>Shorter words belong to panels, and may be part of a player's name.</summary>
    const int ShortestPhrase = 4;

    /// <summary>Chinese phrases of log lines with their English text, the longest first.</summary>
    static TableWord[] phrases = [];

    static LogPhrases() => StaticState.OnReset(static () => phrases = []);

    /// <summary>Reads the phrases once, at the start: whoever writes to the log later may hold the lock of the tables.</summary>
    public static void Read() => phrases = [.. TableWordScriptable.Get()!.GetAllData().Values
        .Where(static word => word.Written.Length >= ShortestPhrase).OrderByDescending(static word => word.Written.Length)];

    public static string Translate(string text) =>
        Array.Find(phrases, phrase => text.Contains(phrase.Written)) is { } known ? text.Replace(known.Written, known.Content) : text;
}
