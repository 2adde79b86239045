using System;
using System.Collections.Generic;
using System.Linq;
using ClientDataBase;
using DravGame.Framework;

namespace DravGame;

/// <summary>
/// Returns the texts of the game by kind and id. For a missing text it returns an error text with the id, so that the gap is visible on
/// the screen.
/// </summary>
public class StringMgr
{
    static readonly string[] Names =
        [.. Enumerable.Range(0, (int)eStringTypeEnum.Count).Select(kind => $"String{(eStringTypeEnum)kind}")];

    /// <summary>The loaded text tables by name; null until the first use or <see cref="Reload"/>.</summary>
    static Dictionary<string, TableStringScriptable>? stringTables;

    static StringMgr() => StaticState.OnReset(static () => (stringTables, LanguageStr) = (null, null));

    /// <summary>Language name that scripts may store here. It has no effect.</summary>
    public static string? LanguageStr { get; set; }

    /// <summary>Loads all text tables again. Must be called after the tables were cleared.</summary>
    public static void Reload()
    {
        stringTables = [];
        foreach (string name in Names)
        {
            if (ClientDataBaseManager.Get().GetOrCreateTable(name) is TableStringScriptable table) stringTables[name] = table;
            else MDebug.LogError("Cound not load string table:" + name);
        }
    }

    public static bool IsStringTable(string tableName) => Names.Contains(tableName);

    public static string GetStrByID(eStringTypeEnum type, int id)
    {
        if (!IsKind(type))
        {
            MDebug.LogError($"Out of range! {type} {id}");
            return $"StringError ID :{id}";
        }
        if (TableOf(type) is not { } table) return $"GetStrByID failed :{Names[(int)type]} {id}";
        return table.GetData(id) is { } row ? GetContentByLanguage(row) : $"Find ID Error :{Names[(int)type]} {id}";
    }

    /// <summary>Returns the translation of a word that the code contains in Chinese; without a translation, the word itself.</summary>
    public static string GetWord(string written) => TableWordScriptable.Get()?.GetData(written)?.Content ?? written;

    public static bool Contains(eStringTypeEnum type, int id) => IsKind(type) && TableOf(type)?.Containes(id) == true;

    public static int GetTableMaxCount(eStringTypeEnum type) => KnownTable(type)?.Count ?? 0;

    public static List<int> GetAllIDs(eStringTypeEnum type) => KnownTable(type) is { } table ? [.. table.GetAllData().Keys] : [];

    /// <summary>Returns a text as players see it: "\n" in the table becomes a line break.</summary>
    public static string GetContentByLanguage(TableString? data) => data?.Content?.Replace("\\n", "\n") ?? "";

    static bool IsKind(eStringTypeEnum type) => type is >= 0 and < eStringTypeEnum.Count;

    static TableStringScriptable? TableOf(eStringTypeEnum type)
    {
        if (stringTables is null) Reload();
        return stringTables!.GetValueOrDefault(Names[(int)type]);
    }

    static TableStringScriptable? KnownTable(eStringTypeEnum type)
    {
        if (IsKind(type)) return TableOf(type);
        MDebug.LogError($"Out of range! {type}");
        return null;
    }
}
