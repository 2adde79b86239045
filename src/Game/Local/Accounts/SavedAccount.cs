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

    /// <summary>Not named by the player's number: other servers may give another, and that number to somebody else.</summary>
    string? file;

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
                    SavedAccount? account = Read(file);
                    if (account is null && File.Exists(file + Former) && (account = Read(file + Former)) is not null)
                        MDebug.LogWarning("This file is damaged, and the player as they were before counts: " + file);
                    if (account is null) MDebug.LogWarning("This file holds no player: " + file);
                    else
                    {
                        account.file = file;
                        all.Add(account);
                    }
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
            if (JsonSerializer.Deserialize<Form>(text) is not { Key: { } key } saved) return null;
            var account = new SavedAccount { Id = saved.Id, Key = key };
            account.Take(saved.Record is { ValueKind: JsonValueKind.Object } record ? record.GetRawText() : "null");
            return account;
        }
        catch (JsonException) { return null; }
    }

    public static string ProofOf(string key) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(key)));

    public string ToText() => $$"""{"Id":{{Id}},"Key":"{{Key}}","Record":{{Record?.ToText() ?? "null"}}}""";

    /// <summary>The servers tell how the player stands now. False for a text that is no record, or an older one.</summary>
    public bool Take(string record)
    {
        try
        {
            if (PlayerRecord.From(JsonNode.Parse(record)) is not { } taken || taken.Revision < Record?.Revision) return false;
            Record = taken;
            return true;
        }
        catch (JsonException) { return false; }
    }

    /// <returns>Why the file could not be written; null when it was.</returns>
    public string? Save()
    {
        file ??= Path.Combine(Folder, ProofOf(Key)[..KeySize] + ".json");
        return WholeFile.TryWrite(file, ToText(), isPrivate: true, file + Former);
    }

    sealed record Form(long Id, string? Key, JsonElement? Record);
}
