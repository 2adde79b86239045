using System;
using System.Linq;
using DravGame.Framework;

namespace DravGame;

/// <summary>Translates the Chinese log lines of the code into English, for the terminal and for "Error.txt".</summary>
public static class LogPhrases
{
    /// <summary>Least number of characters in a phrase that is translated. Shorter words are for panels, and could be part of a player's name.</summary>
    const int ShortestPhrase = 4;

    /// <summary>Chinese phrases of log lines with their English text, the longest first.</summary>
    static TableWord[] phrases = [];

    static LogPhrases() => StaticState.OnReset(static () => phrases = []);

    /// <summary>Loads the phrases once at the start, not on first use: code that writes to the log may hold the lock of the tables.</summary>
    public static void Read() => phrases = [.. TableWordScriptable.Get()!.GetAllData().Values
        .Where(static word => word.Written.Length >= ShortestPhrase).OrderByDescending(static word => word.Written.Length)];

    public static string Translate(string text) =>
        Array.Find(phrases, phrase => text.Contains(phrase.Written)) is { } known ? text.Replace(known.Written, known.Content) : text;
}
