using System.Collections.Generic;

namespace Engine.Platform;

/// <summary>Small settings and marks that the device keeps for the player.</summary>
public static class Preferences
{
    static readonly Dictionary<string, int> numbers = new();

    public static int GetInt(string key, int fallback = 0) => numbers.GetValueOrDefault(key, fallback);
    public static void SetInt(string key, int value) => numbers[key] = value;
    public static void DeleteAll() => numbers.Clear();
}
