using System;
using System.Collections.Generic;
using System.Linq;
using DravGame.Framework;
using Engine.Content;

namespace ClientDataBase;

/// <summary>Loads tables on first use and keeps them. Only for the main thread.</summary>
public sealed class ClientDataBaseManager : Singleton<ClientDataBaseManager>
{
    public const string c_pathScriptableAssetRoot = "Generate/ClientDataBase/";

    readonly Dictionary<Type, ScriptableObjectBase> tableList = [];

    public ClientDataBaseConfig m_config { get; } = new();

    public static ClientDataBaseManager Get() => Instance;

    /// <summary>
    /// Loads a table without keeping it for later calls: the downloaded one, or else the one that ships with the program. Null for an unknown name.
    /// </summary>
    public ScriptableObjectBase? LoadTable(string fileName) =>
        ReadDownloaded(fileName) ?? TableContent.Current?.Load(fileName);

    public void Register(Type type, ScriptableObjectBase dataBase) => tableList[type] = dataBase;

    public T? GetLoadedTable<T>() where T : ScriptableObjectBase => (T?)tableList.GetValueOrDefault(typeof(T));

    public ScriptableObjectBase? GetLoadedTable(string tableName) =>
        tableList.Values.FirstOrDefault(table => table.GetTableName() == tableName);

    public bool IsTableLoad(string tableName) => GetLoadedTable(tableName) is not null;

    /// <summary>
    /// Returns a table by name, loading it if needed; null for an unknown name. For tables whose name is only known at run time, such as the experience table
    /// that a map selects.
    /// </summary>
    public ScriptableObjectBase? GetOrCreateTable(string tableName)
    {
        var table = GetLoadedTable(tableName);
        if (table is null && (table = LoadTable(tableName)) is not null) Register(table.GetType(), table);
        return table;
    }

    /// <summary>Creates an empty table, to read a text into; null for an unknown name.</summary>
    public ScriptableObjectBase? CreateScriptableInstance(string fileName) =>
        typeof(ClientDataBaseManager).Assembly.GetType("DravGame." + m_config.GetScriptableScriptName(fileName, false)) is { } loader
            ? (ScriptableObjectBase?)Activator.CreateInstance(loader)
            : null;

    /// <summary>Loads the table that ships with the program, even when a newer one was downloaded. Does not keep it for later calls.</summary>
    public ScriptableObjectBase? CreateFromAssetName(string fileName)
    {
        var table = TableContent.Current?.Load(fileName);
        if (table is null) Log.Error($"ResourcesLoadCheckNull [ {c_pathScriptableAssetRoot}{m_config.GetScriptableAssetName(fileName, false)} ] is Null !!");
        return table;
    }

    /// <summary>Loads a downloaded table; null when there is none. The second record of its text names the columns.</summary>
    ScriptableObjectBase? ReadDownloaded(string fileName)
    {
        string asset = c_pathScriptableAssetRoot + m_config.GetScriptableAssetName(fileName, true);
        if (RM.Instance.GetResource<TextAsset>(asset) is not { } text || CreateScriptableInstance(fileName) is not { } table) return null;
        table.AddFile(asset, text.Bytes);
        table.OnLoaded();
        return table;
    }

    /// <summary>Forgets all tables, which are then loaded again on their next use. References to the old ones stay valid.</summary>
    public void Clear() => tableList.Clear();
}
