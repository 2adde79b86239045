using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Threading;

namespace Engine.Platform;

/// <summary>
/// Settings that are stored on this device: whole numbers and texts by key, in one file. Without a folder for saved data they
/// are kept in memory only. Several windows may share the file: each writes only the keys that it has changed.
/// </summary>
public static class Preferences
{
    static readonly SortedDictionary<string, object> values = new(StringComparer.Ordinal);
    static readonly JsonSerializerOptions readable = new() { WriteIndented = true };

    /// <summary>Keys of the settings that have changed since they were last written to the file.</summary>
    static readonly HashSet<string> changed = new();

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

    /// <summary>Writes all changed settings to the file. The program does so itself soon after a change, and when it loses the focus or ends.</summary>
    public static void Flush()
    {
        if (changed.Count == 0 || file is null) return;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            using FileStream turn = AwaitTurn(file + ".lock");
            SortedDictionary<string, object> kept = Read(file) ?? new(values, StringComparer.Ordinal);
            foreach (string key in changed)
            {
                if (values.TryGetValue(key, out object? value)) kept[key] = value;
                else kept.Remove(key);
            }
            var all = new JsonObject();
            foreach (var (key, value) in kept) all[key] = value is int number ? number : (string)value;
            // The settings are written to a second file first: whatever happens meanwhile, one of the two files is complete.
            File.WriteAllText(file + ".new", all.ToJsonString(readable));
            File.Move(file + ".new", file, true);
            changed.Clear();
            fault = null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            due = Environment.TickCount64 + Pause;
            if (fault == failure.Message) return;
            fault = failure.Message;
            Log.Error($"Preferences cannot be saved: {fault}");
        }
    }

    /// <summary>Reads the settings that other windows have written since the file was last read. Unsaved changes of this window stay.</summary>
    /// <param name="isWanted">Returns true for the keys to read.</param>
    public static void Refresh(Predicate<string> isWanted)
    {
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
        if (changed.Count > 0 && Environment.TickCount64 >= due) Flush();
    }

    internal static void Reset(string savedFolder)
    {
        values.Clear();
        changed.Clear();
        fault = null;
        file = savedFolder.Length == 0 ? null : Path.Combine(savedFolder, "preferences.json");
        Refresh(static _ => true);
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
                kept[key] = value?.GetValueKind() == JsonValueKind.Number ? value.GetValue<int>() : value?.GetValue<string>() ?? "";
            return kept;
        }
        catch (Exception failure) when (failure is JsonException or InvalidOperationException or FormatException)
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
