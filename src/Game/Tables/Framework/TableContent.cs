using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using DravGame.Framework;

namespace ClientDataBase;

/// <summary>
/// The tables that ship with the program: every Name.csv below the content folder adds its rows to the table Name, in
/// the order of the files' paths. So a hero can have all its rows in one folder. A table without a file is empty.
/// </summary>
public sealed class TableContent(string folder)
{
    static TableContent() => StaticState.OnReset(static () => Current = null);

    /// <summary>Where the running program has its tables from.</summary>
    public static TableContent? Current { get; set; }

    static readonly string[] places = ["tables", "texts", "version"];

    readonly ILookup<string, string> files = FilesOf(folder)
        // The same order on every system: the order of rows decides in matches.
        .OrderBy(path => path.Replace('\\', '/'), StringComparer.Ordinal)
        .ToLookup(path => Path.GetFileNameWithoutExtension(path), StringComparer.OrdinalIgnoreCase);

    public string Folder => folder;

    /// <summary>How many files there are now, and when the newest was written.</summary>
    public (int Count, DateTime Newest) State => (FilesOf(folder).Count(), FilesOf(folder).Select(File.GetLastWriteTimeUtc).DefaultIfEmpty().Max());

    /// <summary>Null when the game knows no table of that name.</summary>
    public ScriptableObjectBase? Load(string tableName)
    {
        var table = ClientDataBaseManager.Get().CreateScriptableInstance(tableName);
        if (table is null) return null;
        foreach (string file in files[tableName]) table.AddFile(file);
        table.OnLoaded();
        return table;
    }

    static IEnumerable<string> FilesOf(string folder) => places
        .Select(place => Path.Combine(folder, place))
        .Where(Directory.Exists)
        .SelectMany(static place => Directory.EnumerateFiles(place, "*.csv", SearchOption.AllDirectories));
}
