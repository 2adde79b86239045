using System;
using System.Collections.Generic;
using System.Globalization;
using System.Reflection;
using ClientDataBase;
using Engine.Ui;

namespace DravGame;

/// <summary>A label with a text from a table. The key of the text consists of the kind of text and the row, such as "UI.12".</summary>
public class LText : Text
{
    public const char SpliteChar = '.';
    public const string TableFormt = "TableString{0}Scriptable";

    /// <summary>
    /// Kinds of text, by the name with which a label's key begins, such as "UI". For any other name, the text comes from the table class that <see
    /// cref="TableFormt"/> names.
    /// </summary>
    public static readonly Dictionary<string, eStringTypeEnum> allTypes = new()
    {
        ["Dialogue"] = eStringTypeEnum.Dialogue, ["UI"] = eStringTypeEnum.UI, ["PlayerName"] = eStringTypeEnum.PlayerName,
        ["Hero"] = eStringTypeEnum.Hero, ["Skill"] = eStringTypeEnum.Skill, ["Event"] = eStringTypeEnum.Event,
        ["Tips"] = eStringTypeEnum.Tips, ["Map"] = eStringTypeEnum.Map, ["Account"] = eStringTypeEnum.Account,
        ["Talent"] = eStringTypeEnum.Talent, ["Error"] = eStringTypeEnum.Error, ["AIName"] = eStringTypeEnum.AIName,
        ["Item"] = eStringTypeEnum.Item, ["BattleItem"] = eStringTypeEnum.BattleItem, ["Quest"] = eStringTypeEnum.Quest,
    };

    public static readonly Dictionary<string, Type> allTables = [];

    public string parseKey = "";

    /// <summary>Whether the label's text has been set at creation.</summary>
    [NotSaved] public bool isInit;

    public override void OnCreated()
    {
        base.OnCreated();
        if (!isInit) TrySetTextInfo();
        isInit = true;
    }

    public void TryParse(string key)
    {
        parseKey = key;
        TrySetTextInfo();
    }

    /// <summary>Shows the text that belongs to the label's key. The label stays as it is when there is none.</summary>
    public void TrySetTextInfo()
    {
        if (!string.IsNullOrEmpty(parseKey) && TryParseInfo(parseKey) is { } text) Content = text;
    }

    public void TestParse() => TrySetTextInfo();

    /// <summary>Returns the text of a key; null for an invalid key and for row -1.</summary>
    public string? TryParseInfo(string text)
    {
        if (text.Split(SpliteChar) is not [var table, var row]) return null;
        int id;
        try { id = int.Parse(row, CultureInfo.InvariantCulture); }
        catch (Exception failure) when (failure is FormatException or OverflowException)
        {
            MDebug.LogError(failure.Message);
            return null;
        }
        if (id == -1) return null;
        string? found = TryParseByStringMgr(table, id);
        return !string.IsNullOrEmpty(found) ? found : TryGetInfoFromTable(GetTableTypeByName(table), id) ?? found;
    }

    public string? TryParseByStringMgr(string table, int id)
    {
        if (allTypes.TryGetValue(table, out var kind)) return StringMgr.GetStrByID(kind, id);
        MDebug.LogWarning("未找到类型 ： " + table);
        return null;
    }

    public Type? GetTableTypeByName(string table)
    {
        if (allTables.TryGetValue(table, out var known)) return known;
        var found = NamedClasses<TableStringScriptable>.Find(string.Format(CultureInfo.InvariantCulture, TableFormt, table));
        if (found is not null) allTables[table] = found;
        return found;
    }

    public string? TryGetInfoFromTable(Type? table, int id)
    {
        if (table?.GetCustomAttribute<TableAttribute>() is not { } named || id < 0) return null;
        return ClientDataBaseManager.Get().GetOrCreateTable(named.Name) is TableStringScriptable texts && texts.Containes(id)
            ? StringMgr.GetContentByLanguage(texts.GetData(id)) : null;
    }
}
