using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Engine.Platform;

namespace ZendraSdk;

/// <summary>Converts lists and dictionaries to the text format of the phone's services, and back.</summary>
public static class SDKUtil
{
    public const string ANYSDK_PLATFORM = "PluginProtocol";
    public const int MAX_CAPACITY_NUM = 1024;

    /// <summary>Parses a reply: "code=…&amp;msg=…" with an optional "&amp;info=…". Returns an empty dictionary for any other text.</summary>
    public static Dictionary<string, string> stringToDictionary(string? message)
    {
        string[] names = message?.Contains("&info=") == true ? ["code", "msg", "info"] : ["code", "msg"];
        Match parts = Regex.Match(message ?? "", string.Join('&', names.Select(static name => name + "=(.*)")));
        return parts.Success ? names.Select((name, place) => (name, parts.Groups[place + 1].Value)).ToDictionary() : [];
    }

    public static string dictionaryToString(Dictionary<string, string>? maps) =>
        string.Join('&', (maps ?? []).Select(static pair => $"{pair.Key}={pair.Value}"));

    public static string ListToString(List<string> list) => string.Join('&', list);
    public static List<string> StringToList(string value) => [.. value.Split('&', StringSplitOptions.None)];

    /// <summary>Converts a dictionary to the map type of the phone's native side.</summary>
    public static object? dictionaryToMap(Dictionary<string, string>? maps)
    {
        if (maps is null) return null;
        object native = NativeClasses.New("java.util.HashMap");
        foreach (var (key, value) in maps) NativeClasses.Call<object>(native, "put", key, value);
        return native;
    }
}
