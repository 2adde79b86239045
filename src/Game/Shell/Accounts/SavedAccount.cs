using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine.Platform;
using Engine.Running;

namespace DravGame;

/// <summary>
/// A player's account in the folder of the window, in a file of its own. The window sends it to the servers: they may have been started in another folder, and
/// not know the player.
/// </summary>
sealed class SavedAccount
{
    const int KeySize = 16;

    /// <summary>Suffix of the previous version of the account's file, which replaces a damaged one: the key in it exists nowhere else.</summary>
    const string Former = ".before";

    /// <summary>Account number; 0 before the servers have given one.</summary>
    public long Id { get; set; }

    /// <summary>Secret that proves who the player is. It is stored in this file only; the servers keep a hash of it.</summary>
    public string Key { get; private init; } = Convert.ToHexString(RandomNumberGenerator.GetBytes(KeySize));

    /// <summary>The player's progress as the servers have last sent it; null until the player has a name.</summary>
    public PlayerRecord? Record { get; private set; }

    /// <summary>
    /// Path of the account's file. The name does not contain the account number, because other servers may give that number to another player.
    /// </summary>
    string? file;

    static string Folder => Path.Combine(Loop.BackEnd.Facts.SavedFolder, "accounts");

    /// <summary>All accounts in the window's folder, the most recently saved first.</summary>
    public static List<SavedAccount> All
    {
        get
        {
            var all = new List<SavedAccount>();
            foreach (string file in Files)
            {
                try
                {
                    SavedAccount? account = Read(file);
                    if (account is null && File.Exists(file + Former) && (account = Read(file + Former)) is not null)
                        MDebug.LogWarning("The account file is damaged, and its previous version is used: " + file);
                    if (account is null) MDebug.LogWarning("The account file contains no player: " + file);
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

    /// <summary>Paths of all account files, the most recently saved first; none if the folder belongs to another user.</summary>
    static string[] Files
    {
        get
        {
            try { return Directory.Exists(Folder) ? [.. Directory.EnumerateFiles(Folder, "*.json").OrderByDescending(File.GetLastWriteTimeUtc)] : []; }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                MDebug.LogWarning(failure.Message);
                return [];
            }
        }
    }

    static SavedAccount? Read(string file) => From(File.ReadAllText(file)) is { Record: not null } account ? account : null;

    /// <summary>Reads an account; null when the text contains none.</summary>
    public static SavedAccount? From(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<Form>(text) is { Key: { } key } saved
                ? new SavedAccount { Id = saved.Id, Key = key, Record = PlayerRecord.From(saved.Record) } : null;
        }
        catch (JsonException) { return null; }
    }

    public static string ProofOf(string key) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(key)));

    public string ToText() => $$"""{"Id":{{Id}},"Key":"{{Key}}","Record":{{Record?.ToText() ?? "null"}}}""";

    /// <summary>Takes over a player's record that the servers have sent. False when the text is no record, or an older one.</summary>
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

    /// <returns>Reason why the account's file could not be written; null when it was written.</returns>
    public string? Save()
    {
        file ??= Path.Combine(Folder, ProofOf(Key)[..KeySize] + ".json");
        return WholeFile.TryWrite(file, ToText(), isPrivate: true, file + Former);
    }

    sealed record Form(long Id, string? Key, JsonNode? Record);
}
