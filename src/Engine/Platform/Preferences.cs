using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Threading;

namespace Engine.Platform;

/// <summary>
/// Small settings and marks that the device keeps for the player: whole numbers and texts by key, in one
/// file. Without a folder for saved data they live in memory only. Of several windows each writes only what
/// it has changed.
/// </summary>
public static class Preferences
{
    static readonly SortedDictionary<string, object> values = new(StringComparer.Ordinal);
    static readonly JsonSerializerOptions readable = new() { WriteIndented = true };

    /// <summary>Keys whose values the file does not have yet.</summary>
    static readonly HashSet<string> changed = new();

    /// <summary>Milliseconds from a change to the file, since many come together, and from a failure to the next try.</summary>
    const long Delay = 500, Pause = 10_000;

    /// <summary>Milliseconds that a window waits while another one writes, which takes one or two.</summary>
    const int LongestTurn = 200;

    static string? file, fault;

    /// <summary>When to write next.</summary>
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

    /// <param name="isKept">Told each key; null keeps none.</param>
    public static void DeleteAll(Predicate<string>? isKept = null)
    {
        foreach (string key in values.Keys.Where(key => isKept?.Invoke(key) != true).ToList()) Delete(key);
    }

    /// <summary>Writes what has changed. The program does so itself soon after a change, and when it loses the focus or ends.</summary>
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
            // Through a second file: whatever happens meanwhile, one of the two is whole.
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

    /// <summary>Reads what other windows have written since this one last did. Its own changes stay.</summary>
    /// <param name="isWanted">Told each key.</param>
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

    /// <summary>Every frame.</summary>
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

    /// <summary>Until it is closed no other window reads the file to write it anew, which would undo what this one has changed.</summary>
    static FileStream AwaitTurn(string file)
    {
        for (long end = Environment.TickCount64 + LongestTurn; ; Thread.Sleep(1))
        {
            try { return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (IOException) when (Environment.TickCount64 < end) { }
        }
    }

    /// <summary>Null where there is no file, or a damaged one.</summary>
    /// <exception cref="IOException">Who writes the file then would lose what it holds.</exception>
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
            Log.Error($"{file} is damaged and does not count: {failure.Message}");
            PutAside(file);
            return null;
        }
    }

    /// <summary>Where that cannot be done, nothing can be written in its place either.</summary>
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
