using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Threading;
using System.Threading.Tasks;

namespace Engine.Platform;

/// <summary>
/// Settings that are stored on this device: whole numbers and texts by key, in one file. Without a folder for saved data they
/// are kept in memory only. Several windows may share the file: each writes only the keys that it has changed.
/// </summary>
public static class Preferences
{
    static readonly SortedDictionary<string, object> values = new(StringComparer.Ordinal);
    static readonly JsonSerializerOptions readable = new() { WriteIndented = true };

    /// <summary>Keys of the settings that have changed since they were last handed to <see cref="writing"/>.</summary>
    static readonly HashSet<string> changed = new();

    /// <summary>Keys of the settings that <see cref="writing"/> writes.</summary>
    static string[] sent = [];

    /// <summary>
    /// Writes the file on another thread, since a slow disk would hold up the frame. The result is the reason of a failure; null when all went well. Null while
    /// nothing is written.
    /// </summary>
    static Task<string?>? writing;

    /// <summary>Milliseconds from the change of a setting until the file is written, since many changes come together.</summary>
    const long Delay = 500;

    /// <summary>Milliseconds from a failed attempt to write the file to the next one.</summary>
    const long Pause = 10_000;

    /// <summary>Milliseconds to wait at most while another window writes the file, which takes one or two.</summary>
    const int LongestTurn = 200;

    static string? file, fault;

    /// <summary>Time at which changed settings are next written, in milliseconds of <see cref="Environment.TickCount64"/>.</summary>
    static long due;

    public static int GetInt(string key, int fallback = 0) => values.GetValueOrDefault(key) is int number ? number : fallback;

    public static void SetInt(string key, int value) => Set(key, value);

    public static string GetText(string key, string fallback = "") => values.GetValueOrDefault(key) as string ?? fallback;

    public static void SetText(string key, string value) => Set(key, value);

    public static bool Has(string key) => values.ContainsKey(key);

    public static void Delete(string key)
    {
        if (values.Remove(key)) Mark(key);
    }

    /// <param name="isKept">Returns true for the keys of settings that stay; null deletes all.</param>
    public static void DeleteAll(Predicate<string>? isKept = null)
    {
        foreach (string key in values.Keys.Where(key => isKept?.Invoke(key) != true).ToList()) Delete(key);
    }

    /// <summary>
    /// Begins to write all changed settings to the file, without waiting for the disk. The program does so itself soon after a change, and when it loses the
    /// focus.
    /// </summary>
    public static void Flush()
    {
        due = 0;
        Step();
    }

    /// <summary>Writes all changed settings to the file, and waits until it is written. The program does so when it ends.</summary>
    public static void Save()
    {
        EndWriting();
        if (changed.Count == 0 || file is null) return;
        BeginWriting(file);
        EndWriting();
    }

    /// <summary>Reads the settings that other windows have written since the file was last read. Unsaved changes of this window stay.</summary>
    /// <param name="isWanted">Returns true for the keys to read.</param>
    public static void Refresh(Predicate<string> isWanted)
    {
        EndWriting();
        if (file is null) return;
        try
        {
            foreach (var (key, value) in Read(file) ?? [])
                if (isWanted(key) && !changed.Contains(key)) values[key] = value;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Preferences cannot be read: {failure.Message}");
        }
    }

    /// <summary>
    /// Called in every frame. Writes changed settings to the file once <see cref="due"/> is reached: shortly after a change, later after a failed attempt.
    /// </summary>
    internal static void Step()
    {
        if (writing is { IsCompleted: true }) EndWriting();
        if (writing is null && file is not null && changed.Count > 0 && Environment.TickCount64 >= due) BeginWriting(file);
    }

    internal static void Reset(string savedFolder)
    {
        EndWriting();
        values.Clear();
        changed.Clear();
        fault = null;
        file = savedFolder.Length == 0 ? null : Path.Combine(savedFolder, "preferences.json");
        Refresh(static _ => true);
    }

    static void BeginWriting(string file)
    {
        sent = [.. changed];
        changed.Clear();
        // The other thread gets copies, because settings can change meanwhile.
        var news = sent.ToDictionary(static key => key, static key => values.GetValueOrDefault(key));
        var all = new SortedDictionary<string, object>(values, StringComparer.Ordinal);
        writing = Task.Run(() => Write(file, news, all));
    }

    /// <summary>Waits until the file is written. If that has failed, the settings are written again later.</summary>
    static void EndWriting()
    {
        if (writing is not { } ended) return;
        writing = null;
        string? failure = ended.GetAwaiter().GetResult();
        if (failure is not null)
        {
            changed.UnionWith(sent);
            due = Environment.TickCount64 + Pause;
            if (failure != fault) Log.Error($"Preferences cannot be saved: {failure}");
        }
        fault = failure;
    }

    /// <param name="news">The settings that have changed; null for deleted ones.</param>
    /// <param name="all">All settings, which are written if the file is missing or damaged.</param>
    /// <returns>Reason why the file could not be written; null when it was written.</returns>
    static string? Write(string file, Dictionary<string, object?> news, SortedDictionary<string, object> all)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            using FileStream turn = AwaitTurn(file + ".lock");
            SortedDictionary<string, object> kept = Read(file) ?? all;
            foreach (var (key, value) in news)
            {
                if (value is not null) kept[key] = value;
                else kept.Remove(key);
            }
            var text = new JsonObject();
            foreach (var (key, value) in kept) text[key] = value is int number ? number : (string)value;
            return WholeFile.TryWrite(file, text.ToJsonString(readable));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return failure.Message;
        }
    }

    /// <summary>Locks the settings until the stream is closed: two windows that write at the same time would undo each other's changes.</summary>
    static FileStream AwaitTurn(string file)
    {
        for (long end = Environment.TickCount64 + LongestTurn; ; Thread.Sleep(1))
        {
            try { return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (IOException) when (Environment.TickCount64 < end) { }
        }
    }

    /// <summary>Reads the settings; null if the file is missing or damaged.</summary>
    /// <exception cref="IOException">The file cannot be read now. It must not be overwritten then, which would lose its settings.</exception>
    static SortedDictionary<string, object>? Read(string file)
    {
        if (!File.Exists(file)) return null;
        try
        {
            var kept = new SortedDictionary<string, object>(StringComparer.Ordinal);
            var all = JsonNode.Parse(File.ReadAllText(file)) as JsonObject ?? throw new JsonException("it holds no keys");
            foreach (var (key, value) in all)
            {
                // A value of another kind, which only other programs write, costs that setting alone.
                if (value is not JsonValue one) continue;
                if (one.TryGetValue(out int number)) kept[key] = number;
                else if (one.TryGetValue(out string? text)) kept[key] = text;
            }
            return kept;
        }
        catch (Exception failure) when (failure is JsonException or InvalidOperationException or FormatException or ArgumentException)
        {
            Log.Error($"{file} is damaged and is ignored: {failure.Message}");
            PutAside(file);
            return null;
        }
    }

    /// <summary>Renames a damaged file. Errors are ignored: a file that cannot be renamed cannot be overwritten either.</summary>
    static void PutAside(string file)
    {
        try { File.Move(file, file + ".bad", true); }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { }
    }

    static void Set(string key, object value)
    {
        if (value.Equals(values.GetValueOrDefault(key))) return;
        values[key] = value;
        Mark(key);
    }

    static void Mark(string key)
    {
        if (changed.Count == 0) due = Environment.TickCount64 + Delay;
        changed.Add(key);
    }
}
