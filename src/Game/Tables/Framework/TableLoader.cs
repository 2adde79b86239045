using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text.Unicode;
using DravGame;

namespace ClientDataBase;

/// <summary>Base of a table: loads its rows and finds them by key. A row with an error is left out, and the others are kept.</summary>
public abstract class TableLoader<TLoader, TKey, TRow> : ScriptableDictionaryObject<TKey, TRow>
    where TLoader : TableLoader<TLoader, TKey, TRow>, new()
    where TKey : notnull
    where TRow : TableClassBase, new()
{
    static readonly TableAttribute table = typeof(TRow).GetCustomAttribute<TableAttribute>()!;
    static readonly Type dictionary = typeof(TRow).Assembly.GetType($"{typeof(TRow).Namespace}.Dictionary{typeof(TRow).Name}", true)!;

    public static readonly string m_gameTableName = table.Name;

    readonly string name;

    protected TableLoader() : base((SerializableDictionary<TKey, TRow>)Activator.CreateInstance(dictionary)!) =>
        name = GetType() == typeof(TLoader) ? m_gameTableName : GetType().GetCustomAttribute<TableAttribute>()!.Name;

    /// <summary>Returns the table, loading it on first use. Null when it does not exist; callers treat that like a missing row.</summary>
    public static TLoader? Get()
    {
        var tables = ClientDataBaseManager.Get();
        if (tables.GetLoadedTable<TLoader>() is { } loaded) return loaded;
        if (tables.LoadTable(m_gameTableName) is { } found) tables.Register(typeof(TLoader), found);
        return tables.GetLoadedTable<TLoader>();
    }

    /// <summary>Replaces the table by one with rows that are created in code.</summary>
    public static TLoader Use(params ReadOnlySpan<TRow> rows)
    {
        var loader = new TLoader();
        loader.Add(rows);
        ClientDataBaseManager.Get().Register(typeof(TLoader), loader);
        return loader;
    }

    /// <summary>Adds rows that are created in code. Texts and lists that are null get the values of empty cells.</summary>
    public void Add(params ReadOnlySpan<TRow> rows)
    {
        foreach (TRow row in rows)
        {
            foreach (var column in Row.Columns) column.FillGap(row);
            this.rows.Add(Row.KeyOf(row), row);
        }
    }

    public sealed override string GetTableName() => name;

    public sealed override void Validate() => ClientDataChecker.Instance.Check(this, rows.Values, table.Key);

    public sealed override bool LoadGameTable(string? data)
    {
        rows.Clear();
        if (string.IsNullOrEmpty(data))
        {
            MDebug.LogError("#TableCheck# Can't found GameTable txt file in because text is empty");
            return false;
        }
        int[] places = Array.ConvertAll(Row.Columns, column => PositionOf(column.Position));
        foreach (var record in TableText.Read(data))
        {
            if (record.Number >= TableText.FirstRow) Add(record, places, null);
        }
        OnLoaded();
        return true;
    }

    internal sealed override IEnumerable<TableClassBase> Rows => rows.Values;
    internal sealed override bool Has(object key) => key is TKey id && rows.ContainsKey(id);
    internal sealed override void Remove(object key) => rows.Remove((TKey)key);
    internal sealed override object KeyOf(TableClassBase row) => Row.KeyOf((TRow)row);

    protected internal override void OnLoaded() => Validate();

    /// <summary>Returns the position of a column. Overridden by tables that have the columns of the row class at other positions.</summary>
    protected virtual int PositionOf(int position) => position;

    internal sealed override void AddFile(string path, byte[]? text = null)
    {
        List<TableRecord> records;
        int[] places;
        try
        {
            text ??= File.ReadAllBytes(path);
            records = [.. TableText.Read(text, line =>
                MDebug.LogError($"{path} line {line}: a double quote is missing, or there is one too many; the row is left out"))];
            places = PlacesIn(records, path);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            MDebug.LogError($"{path} is left out: {failure.Message}");
            return;
        }
        bool isSound = Utf8.IsValid(text);
        int width = records[1].Cells.Length;
        foreach (var record in records.Skip(TableText.FirstRow - 1))
        {
            string? mistake =
                record.Cells.Length < width ? $"there are {width} columns, but only {record.Cells.Length} cells"
                // Even if the last cells are empty: a surplus comma, as in 0,5, would shift all cells behind it into the wrong columns.
                : record.Cells.Length > width
                    ? $"there are more cells than the {width} columns; write 0.5 with a point, and put texts that contain a comma in double quotes"
                : !isSound && Array.Find(record.Cells, cell => cell.Contains('\uFFFD')) is { } cell ? $"\"{cell}\" has unreadable characters; save the file as UTF-8"
                : null;
            if (mistake is null) Add(record, places, path);
            else MDebug.LogError($"{path} line {record.Line}: {mistake}; the row is left out");
        }
    }

    /// <summary>Returns the index of each column's cells in the file; -1 for columns that the file does not have.</summary>
    static int[] PlacesIn(List<TableRecord> records, string path)
    {
        if (records.Count < TableText.FirstRow - 1) throw new InvalidDataException("it names no columns");
        string[] names = Array.ConvertAll(records[1].Cells, cell => Utility.TypeRelate.CorrectFieldName(cell, ""));
        int[] places = Array.ConvertAll(Row.Columns, column => Array.IndexOf(names, column.Name));
        if (!names.Contains(table.Key)) throw new InvalidDataException($"it has no column {table.Key}");
        foreach (string name in names.Where((name, place) => name != "" && !places.Contains(place)))
            MDebug.LogError($"{path}: {typeof(TRow).Name} has no column {name}, or the file has it twice");
        return places;
    }

    void Add(TableRecord record, int[] places, string? file)
    {
        var row = new TRow { Origin = (file, record.Line) };
        var cells = new CellReader();
        int at = 0;
        try
        {
            for (; at < Row.Columns.Length; at++)
            {
                cells.Begin();
                Row.Columns[at].Fill(row, cells, Row.Columns[at].CellIn(record.Cells, places[at]));
                if (cells.Doubt is { } doubt) MDebug.LogError($"{PlaceOf(row)}, column {Row.Columns[at].Name}: {doubt}");
                if (Row.Columns[at].FindFault(row) is not { } fault) continue;
                MDebug.LogError($"{PlaceOf(row)}, column {Row.Columns[at].Name}: {fault}; the row is left out");
                return;
            }
        }
        catch (Exception failure)
        {
            var column = Row.Columns[at];
            if (file is not null)
            {
                MDebug.LogError($"{PlaceOf(row)}, column {column.Name}: \"{cells.Text}\" is not a {column.Meaning}; the row is left out");
                return;
            }
            MDebug.LogError($"#TableCheck# LoadGameTable error in table({name}) line({record.Number}) field({column.Name}) : "
                + $"when {cells.Text} convert to type({column.TypeName})");
            MDebug.LogError($"#TableCheck# key value{Row.KeyOf(row)} : {failure.Message}  \n<b>{OwnLine(failure)}</b> \n\nStackTrace:{failure.StackTrace}");
            return;
        }
        if (row.Mistake is { } mistake) MDebug.LogError($"{PlaceOf(row)}: {mistake}");
        TKey key = Row.KeyOf(row);
        if (rows.TryAdd(key, row)) return;
        MDebug.LogError(file is null
            ? $"#TableCheck# key confict in table({name}) line({record.Number}) key value({key}) "
            : $"{PlaceOf(row)}: {PlaceOf(rows[key])} has the same {table.Key} {key}; this row is left out");
    }

    string? OwnLine(Exception failure) =>
        failure.StackTrace?.Split('\n').FirstOrDefault(line => line.IndexOf(GetType().Name, StringComparison.Ordinal) > 0);

    /// <summary>Reflection data of the row class. In a class of its own, so that it is created only for tables that have rows.</summary>
    static class Row
    {
        public static readonly TableColumn<TRow>[] Columns = TableColumn<TRow>.All;
        public static readonly Func<TRow, TKey> KeyOf = typeof(TRow).GetProperty(table.Key)!.GetMethod!.CreateDelegate<Func<TRow, TKey>>();
    }
}
