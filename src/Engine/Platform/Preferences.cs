using System;
using System.Collections.Generic;
using System.IO;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Engine.Platform;

/// <summary>
/// Small settings and marks that the device keeps for the player: whole numbers and texts by key, in one
/// file. Without a folder for saved data they live in memory only.
/// </summary>
public static class Preferences
{
    static readonly SortedDictionary<string, object> values = new(StringComparer.Ordinal);
    static readonly JsonSerializerOptions readable = new() { WriteIndented = true };
    static string? file;
    static bool hasChanged;

    public static int GetInt(string key, int fallback = 0) => values.GetValueOrDefault(key) is int number ? number : fallback;

    public static void SetInt(string key, int value) => Set(key, value);

    public static string GetText(string key, string fallback = "") => values.GetValueOrDefault(key) as string ?? fallback;

    public static void SetText(string key, string value) => Set(key, value);

    public static bool Has(string key) => values.ContainsKey(key);

    public static void Delete(string key) => hasChanged |= values.Remove(key);

    public static void DeleteAll()
    {
        hasChanged |= values.Count > 0;
        values.Clear();
    }

    /// <summary>Writes what has changed. The program does so itself when it loses the focus or ends.</summary>
    public static void Flush()
    {
        if (!hasChanged || file is null) return;
        hasChanged = false;
        var all = new JsonObject();
        foreach (var (key, value) in values) all[key] = value is int number ? number : (string)value;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            // Through a second file: whatever happens meanwhile, one of the two is whole.
            File.WriteAllText(file + ".new", all.ToJsonString(readable));
            File.Move(file + ".new", file, true);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Preferences cannot be saved: {failure.Message}");
        }
    }

    internal static void Reset(string savedFolder)
    {
        values.Clear();
        file = savedFolder.Length == 0 ? null : Path.Combine(savedFolder, "preferences.json");
        if (File.Exists(file)) Read(file);
        hasChanged = false;
    }

    static void Read(string file)
    {
        try
        {
            var all = JsonNode.Parse(File.ReadAllText(file)) as JsonObject ?? throw new JsonException("it holds no keys");
            foreach (var (key, value) in all)
                values[key] = value?.GetValueKind() == JsonValueKind.Number ? value.GetValue<int>() : value?.GetValue<string>() ?? "";
        }
        catch (Exception failure) when (failure is JsonException or InvalidOperationException or FormatException)
        {
            Log.Error($"{file} is not readable and was put aside: {failure.Message}");
            File.Move(file, file + ".bad", true);
        }
    }

    static void Set(string key, object value)
    {
        if (value.Equals(values.GetValueOrDefault(key))) return;
        values[key] = value;
        hasChanged = true;
    }
}
