using System;
using System.Collections.Generic;
using System.Linq;
using DravGame.Framework;
using Engine.Content;

namespace ClientDataBase;

/// <summary>Loads tables when they are first asked for, and keeps them. For the main thread alone.</summary>
public sealed class ClientDataBaseManager : Singleton<ClientDataBaseManager>
{
    public const string c_pathScriptableAssetRoot = "Generate/ClientDataBase/";

    readonly Dictionary<Type, ScriptableObjectBase> tableList = [];

    public ClientDataBaseConfig m_config { get; } = new();

    public static ClientDataBaseManager Get() => Instance;

    /// <summary>The downloaded table, else the one that ships. It is not registered. Null for an unknown name.</summary>
    public ScriptableObjectBase? LoadTable(string fileName) =>
        ReadDownloaded(fileName) ?? TableContent.Current?.Load(fileName);

    public void Register(Type type, ScriptableObjectBase dataBase) => tableList[type] = dataBase;

    public T? GetLoadedTable<T>() where T : ScriptableObjectBase => (T?)tableList.GetValueOrDefault(typeof(T));

    public ScriptableObjectBase? GetLoadedTable(string tableName) =>
        tableList.Values.FirstOrDefault(table => table.GetTableName() == tableName);

    public bool IsTableLoad(string tableName) => GetLoadedTable(tableName) is not null;

    /// <summary>The way to tables that differ by match or kind, and are known by name alone.</summary>
    public ScriptableObjectBase? GetOrCreateTable(string tableName)
    {
        var table = GetLoadedTable(tableName);
        if (table is null && (table = LoadTable(tableName)) is not null) Register(table.GetType(), table);
        return table;
    }

    /// <summary>An empty table to read a text into; null when no table has that name.</summary>
    public ScriptableObjectBase? CreateScriptableInstance(string fileName) =>
        typeof(ClientDataBaseManager).Assembly.GetType("DravGame." + m_config.GetScriptableScriptName(fileName, false)) is { } loader
            ? (ScriptableObjectBase?)Activator.CreateInstance(loader)
            : null;

    /// <summary>The copy that ships with the program, also when a newer one was downloaded. It is not registered.</summary>
    public ScriptableObjectBase? CreateFromAssetName(string fileName)
    {
        var table = TableContent.Current?.Load(fileName);
        if (table is null) Log.Error($"ResourcesLoadCheckNull [ {c_pathScriptableAssetRoot}{m_config.GetScriptableAssetName(fileName, false)} ] is Null !!");
        return table;
    }

    /// <summary>A text whose second record names the columns.</summary>
    ScriptableObjectBase? ReadDownloaded(string fileName)
    {
        string asset = c_pathScriptableAssetRoot + m_config.GetScriptableAssetName(fileName, true);
        if (RM.Instance.GetResource<TextAsset>(asset) is not { } text || CreateScriptableInstance(fileName) is not { } table) return null;
        table.AddFile(asset, text.Bytes);
        table.OnLoaded();
        return table;
    }

    /// <summary>Loaded tables stay good for whoever holds them.</summary>
    public void Clear() => tableList.Clear();
}
