using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>Parses enumeration members as data writes them: by name, in any letter case, never by number.</summary>
public static class EnumNames
{
    public static bool TryParse<T>(string name, out T value) where T : struct, Enum => Members<T>.ByName.TryGetValue(name, out value);

    public static T Parse<T>(string name) where T : struct, Enum =>
        TryParse(name, out T value) ? value : throw new ArgumentException($"{typeof(T).Name} has no member \"{name}\"");

    static class Members<T> where T : struct, Enum
    {
        public static readonly Dictionary<string, T> ByName = new(StringComparer.OrdinalIgnoreCase);

        static Members()
        {
            foreach (var member in Enum.GetValues<T>()) ByName.TryAdd(member.ToString(), member);
        }
    }
}
