using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Engine.Platform;

namespace DravGame;

/// <summary>Stores the records of all players in one file. Records that cannot be read are moved to a second file.</summary>
sealed class PlayerStore
{
    /// <summary>Seconds from a change of a player's record to the next write of the file, so that many changes are written together.</summary>
    const double Delay = 0.5;

    /// <summary>Seconds from a failed write of the players' records to the next attempt.</summary>
    const double Pause = 5;

    /// <summary>
    /// Number of stored records above which the servers, when they start, delete those of players without a match or lesson. The player's client sends its own
    /// copy at the next log-in.
    /// </summary>
    const int Many = 500;

    readonly string file;
    readonly Dictionary<long, PlayerRecord> records = [];

    /// <summary>Each player's record as JSON text, as it is in the file or will be after the next write.</summary>
    readonly Dictionary<long, string> kept = [];

    /// <summary>The window in which each player has logged in last.</summary>
    readonly Dictionary<long, WindowLease> windows = [];

    /// <summary>Seconds until the file with the players' records is written again; null when no record has changed.</summary>
    double? waiting;

    /// <summary>
    /// Writes the file on another thread, since a slow disk would hold up all matches. The result is the reason of a failure; null when all went well. Null
    /// while nothing is written.
    /// </summary>
    Task<string?>? writing;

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

    /// <summary>True when the last write has failed, because the disk is full or read-only.</summary>
    public bool IsBehind { get; private set; }

    public PlayerRecord Of(long player)
    {
        if (!records.TryGetValue(player, out PlayerRecord? record)) records[player] = record = new PlayerRecord();
        return record;
    }

    public void Replace(long player, PlayerRecord record) => records[player] = record;

    public void Changed() => waiting ??= Delay;

    /// <summary>Sends the player's record to the player's window, now and after each change.</summary>
    public void Subscribe(long player, WindowLease window)
    {
        windows[player] = window;
        kept.Remove(player);
        Changed();
    }

    public void Update(double seconds)
    {
        if (writing is { IsCompleted: true }) EndWriting();
        if (waiting is { } left && (waiting = left - seconds) <= 0 && writing is null) BeginWriting();
    }

    /// <summary>Writes the records of all players to the file at once if one has changed.</summary>
    public void Write()
    {
        EndWriting();
        if (waiting is null) return;
        BeginWriting();
        EndWriting();
    }

    void BeginWriting()
    {
        waiting = null;
        PublishChanges();
        string all = '{' + string.Join(',', kept.Select(static player => $"\"{player.Key}\":{player.Value}")) + '}';
        writing = Task.Run(() => WholeFile.TryWrite(file, all));
    }

    /// <summary>Waits until the file is written. A failure leaves the old file in place, and the file is written again later.</summary>
    void EndWriting()
    {
        if (writing is not { } ended) return;
        writing = null;
        string? fault = ended.GetAwaiter().GetResult();
        if (fault is not null && !IsBehind) MDebug.LogWarning("players.json cannot be written now: " + fault);
        IsBehind = fault is not null;
        if (IsBehind) waiting = Pause;
    }

    /// <summary>
    /// Raises the revision of each changed record, and sends it to the window of its player. Players without a name have nothing worth storing.
    /// </summary>
    void PublishChanges()
    {
        foreach (var (id, record) in records)
        {
            if (record.Name == "" || record.ToText() == kept.GetValueOrDefault(id)) continue;
            WindowLease? window = windows.GetValueOrDefault(id);
            if (window is { IsOpen: true }) record.Revision++;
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
            foreach (var (id, entry) in JsonNode.Parse(File.ReadAllText(file)) as JsonObject ?? throw new JsonException("it contains no players"))
            {
                if (long.TryParse(id, out long player) && PlayerRecord.From(entry) is { } record) records[player] = record;
                else damaged[id] = entry?.DeepClone();
            }
            if (damaged.Count == 0) return;
            MDebug.LogWarning("These players start over, because their records in players.json are damaged: "
                + string.Join(", ", damaged.Select(static entry => entry.Key)));
            WholeFile.TryWrite(file + ".damaged", damaged.ToJsonString());
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or JsonException or ArgumentException)
        {
            MDebug.LogWarning("All players start over, because players.json cannot be read: " + failure.Message);
            try { File.Move(file, file + ".damaged", overwrite: true); }
            catch (Exception second) when (second is IOException or UnauthorizedAccessException) { MDebug.LogWarning(second.Message); }
        }
    }
}
