using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace DravGame;

/// <summary>The players of these servers in one file. What cannot be read there is put aside, in a file beside it.</summary>
sealed class PlayerStore
{
    /// <summary>Seconds from a change to the file, since many come together, and from a failure to the next try.</summary>
    const double Delay = 0.5, Pause = 5;

    /// <summary>Where there are more, those who have never played are forgotten at the start: their windows bring them along again.</summary>
    const int Many = 500;

    readonly string file;
    readonly Dictionary<long, PlayerRecord> records = [];

    /// <summary>The records as the file has them, or is to have them.</summary>
    readonly Dictionary<long, string> kept = [];

    /// <summary>In which each player has logged in last.</summary>
    readonly Dictionary<long, WindowLease> windows = [];

    double? waiting;

    public PlayerStore(string folder)
    {
        file = Path.Combine(folder, "players.json");
        Read();
        if (records.Count > Many)
        {
            foreach (var (id, record) in records)
                if (record is { Matches.Count: 0, Lessons.Count: 0 }) records.Remove(id);
        }
        foreach (var (id, record) in records) kept[id] = record.ToText();
    }

    public IReadOnlyDictionary<long, PlayerRecord> Records => records;

    /// <summary>The last try to write has failed: the disk is full, or may not be written to.</summary>
    public bool IsBehind { get; private set; }

    public PlayerRecord Of(long player)
    {
        if (!records.TryGetValue(player, out PlayerRecord? record)) records[player] = record = new PlayerRecord();
        return record;
    }

    public void Replace(long player, PlayerRecord record) => records[player] = record;

    public void Changed() => waiting ??= Delay;

    /// <summary>The window hears how the player stands, and of each change from now on.</summary>
    public void Subscribe(long player, WindowLease window)
    {
        windows[player] = window;
        kept.Remove(player);
        Changed();
    }

    public void Update(double seconds)
    {
        if (waiting is { } left && (waiting = left - seconds) <= 0) Write();
    }

    /// <summary>Writes the file as a whole or not at all. What fails is tried again.</summary>
    public void Write()
    {
        if (waiting is null) return;
        Count();
        string? fault = WholeFile.TryWrite(file, '{' + string.Join(',', kept.Select(static player => $"\"{player.Key}\":{player.Value}")) + '}');
        if (fault is not null && !IsBehind) MDebug.LogWarning("The players are not kept yet: " + fault);
        (IsBehind, waiting) = (fault is not null, fault is null ? null : Pause);
    }

    /// <summary>Players without a name have nothing that would be worth keeping.</summary>
    void Count()
    {
        foreach (var (id, record) in records)
        {
            if (record.Name == "" || record.ToText() == kept.GetValueOrDefault(id)) continue;
            WindowLease? window = windows.GetValueOrDefault(id);
            if (window is { Listens: true }) record.Revision++;
            kept[id] = record.ToText();
            window?.Send(kept[id]);
        }
    }

    void Read()
    {
        if (!File.Exists(file)) return;
        try
        {
            var damaged = new JsonObject();
            foreach (var (id, entry) in JsonNode.Parse(File.ReadAllText(file)) as JsonObject ?? throw new JsonException("it holds no players"))
            {
                if (long.TryParse(id, out long player) && PlayerRecord.From(entry) is { } record) records[player] = record;
                else damaged[id] = entry?.DeepClone();
            }
            if (damaged.Count == 0) return;
            MDebug.LogWarning("Players with damaged records begin anew: " + string.Join(", ", damaged.Select(static entry => entry.Key)));
            WholeFile.TryWrite(file + ".damaged", damaged.ToJsonString());
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or JsonException or ArgumentException)
        {
            MDebug.LogWarning("The players of this machine begin anew: " + failure.Message);
            try { File.Move(file, file + ".damaged", overwrite: true); }
            catch (Exception second) when (second is IOException or UnauthorizedAccessException) { MDebug.LogWarning(second.Message); }
        }
    }
}
