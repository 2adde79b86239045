using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine.Running;

namespace DravGame;

/// <summary>
/// A player as the folder of their window keeps them, in a file of their own. The servers run in the folder of whoever has opened the first window:
/// players bring this along, and so are themselves at any of them.
/// </summary>
sealed class SavedAccount
{
    const int KeySize = 16;

    /// <summary>Ending of the file as it was before. Nobody else has the key, so a damaged file would end the player.</summary>
    const string Former = ".before";

    /// <summary>0 before the servers have given the player one.</summary>
    public long Id { get; set; }

    /// <summary>Proves that the player is who they say. Only this file has it; servers keep a hash.</summary>
    public string Key { get; private init; } = Convert.ToHexString(RandomNumberGenerator.GetBytes(KeySize));

    /// <summary>Null until the player has a name.</summary>
    public PlayerRecord? Record { get; private set; }

    static string Folder => Path.Combine(Loop.BackEnd.Facts.SavedFolder, "accounts");

    /// <summary>All players of this window's folder. Whoever played last comes first.</summary>
    public static List<SavedAccount> All
    {
        get
        {
            if (!Directory.Exists(Folder)) return [];
            var all = new List<SavedAccount>();
            foreach (string file in Directory.EnumerateFiles(Folder, "*.json").OrderByDescending(File.GetLastWriteTimeUtc))
            {
                try
                {
                    if (Read(file) is { } account) all.Add(account);
                    else if (File.Exists(file + Former) && Read(file + Former) is { } former)
                    {
                        all.Add(former);
                        MDebug.LogWarning("This file is damaged, and the player as they were before counts: " + file);
                    }
                    else MDebug.LogWarning("This file holds no player: " + file);
                }
                catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { MDebug.LogWarning(failure.Message); }
            }
            return all;
        }
    }

    static SavedAccount? Read(string file) => From(File.ReadAllText(file)) is { Record: not null } account ? account : null;

    /// <summary>Null for a text that is no account.</summary>
    public static SavedAccount? From(string text)
    {
        try
        {
            return JsonNode.Parse(text) is JsonObject all && (string?)all[nameof(Key)] is { } key
                ? new SavedAccount { Id = (long?)all[nameof(Id)] ?? 0, Key = key, Record = PlayerRecord.From(all[nameof(Record)]) } : null;
        }
        catch (Exception failure) when (failure is JsonException or InvalidOperationException or FormatException or ArgumentException) { return null; }
    }

    public static string ProofOf(string key) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(key)));

    public string ToText() => $$"""{"Id":{{Id}},"Key":"{{Key}}","Record":{{Record?.ToText() ?? "null"}}}""";

    /// <summary>The servers tell how the player stands now. False for a text that is no record.</summary>
    public bool Take(string record)
    {
        try { Record = PlayerRecord.From(JsonNode.Parse(record)) ?? Record; }
        catch (JsonException) { return false; }
        return Record is not null;
    }

    /// <returns>Why the file could not be written; null when it was.</returns>
    public string? Save()
    {
        string file = Path.Combine(Folder, Id + ".json");
        return WholeFile.TryWrite(file, ToText(), isPrivate: true, file + Former);
    }
}
