using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using DravGame.Framework;

namespace ClientDataBase;

/// <summary>
/// The tables that ship with the program. Every file Name.csv below the content folder adds its rows to the table Name, in the order of
/// the paths, so that all rows of a hero can be in one folder. A table without files is empty.
/// </summary>
public sealed class TableContent(string folder)
{
    static TableContent() => StaticState.OnReset(static () => Current = null);

    /// <summary>The tables of the running program; null before they are set up.</summary>
    public static TableContent? Current { get; set; }

    static readonly string[] places = ["tables", "texts", "version"];

    readonly ILookup<string, string> files = FilesOf(folder)
        // The files must have the same order on every system, since the order of rows affects matches.
        .OrderBy(path => path.Replace('\\', '/'), StringComparer.Ordinal)
        .ToLookup(path => Path.GetFileNameWithoutExtension(path), StringComparer.OrdinalIgnoreCase);

    public string Folder => folder;

    /// <summary>Number of table files, and when the latest was changed, to detect changes.</summary>
    public (int Count, DateTime Newest) State => (FilesOf(folder).Count(), FilesOf(folder).Select(File.GetLastWriteTimeUtc).DefaultIfEmpty().Max());

    /// <summary>Loads a table; null for an unknown name.</summary>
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
