using System;
using System.Collections.Generic;
using System.IO;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace DravGame;

/// <summary>The players of this machine in one file. A file that cannot be read counts as none, and is kept beside the new one.</summary>
sealed class PlayerStore
{
    /// <summary>Seconds from a change to the file: many come together.</summary>
    const double Delay = 0.5;

    /// <summary>Lists of the protocol's records cannot be replaced.</summary>
    static readonly JsonSerializerOptions form = new() { PreferredObjectCreationHandling = JsonObjectCreationHandling.Populate };

    readonly string file;
    readonly Dictionary<long, PlayerRecord> records;
    double? waiting;

    public PlayerStore(string folder)
    {
        file = Path.Combine(folder, "players.json");
        records = Read();
    }

    public IReadOnlyDictionary<long, PlayerRecord> Records => records;

    public PlayerRecord Of(long player)
    {
        if (!records.TryGetValue(player, out PlayerRecord? record)) records[player] = record = new PlayerRecord();
        return record;
    }

    public void Changed() => waiting ??= Delay;

    public void Update(double seconds)
    {
        if (waiting is { } left && (waiting = left - seconds) <= 0) Write();
    }

    /// <summary>Writes the file as a whole or not at all.</summary>
    public void Write()
    {
        if (waiting is null) return;
        waiting = null;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file + ".new", JsonSerializer.Serialize(records, form));
            File.Move(file + ".new", file, overwrite: true);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            MDebug.LogWarning("The players are not kept: " + failure.Message);
        }
    }

    Dictionary<long, PlayerRecord> Read()
    {
        if (!File.Exists(file)) return [];
        try { return JsonSerializer.Deserialize<Dictionary<long, PlayerRecord>>(File.ReadAllText(file), form) ?? []; }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or JsonException)
        {
            MDebug.LogWarning("The players of this machine begin anew: " + failure.Message);
            try { File.Move(file, file + ".damaged", overwrite: true); }
            catch (Exception second) when (second is IOException or UnauthorizedAccessException) { MDebug.LogWarning(second.Message); }
            return [];
        }
    }
}
