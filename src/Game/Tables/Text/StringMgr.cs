using System;
using System.Collections.Generic;
using System.Linq;
using ClientDataBase;
using DravGame.Framework;

namespace DravGame;

/// <summary>
/// Texts by kind and id. What is missing reads as a short text that names it, so that a gap shows on the screen.
/// </summary>
public class StringMgr
{
    static readonly string[] Names =
        [.. Enumerable.Range(0, (int)eStringTypeEnum.Count).Select(kind => $"String{(eStringTypeEnum)kind}")];

    /// <summary>Null until the first look-up or <see cref="Reload"/>.</summary>
    static Dictionary<string, TableStringScriptable>? stringTables;

    static StringMgr() => StaticState.OnReset(static () => (stringTables, LanguageStr) = (null, null));

    /// <summary>A note of the scripts to themselves; it changes no text.</summary>
    public static string? LanguageStr { get; set; }

    /// <summary>Takes all tables anew. Needed after the tables were cleared.</summary>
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

    /// <summary>What players read for a word of the code; the word itself where no row has it.</summary>
    public static string GetWord(string written) => TableWordScriptable.Get()?.GetData(written)?.Content ?? written;

    public static bool Contains(eStringTypeEnum type, int id) => IsKind(type) && TableOf(type)?.Containes(id) == true;

    public static int GetTableMaxCount(eStringTypeEnum type) => KnownTable(type)?.Count ?? 0;

    public static List<int> GetAllIDs(eStringTypeEnum type) => KnownTable(type) is { } table ? [.. table.GetAllData().Keys] : [];

    /// <summary>The text as players see it: a backslash and an n in the table are a line break.</summary>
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
