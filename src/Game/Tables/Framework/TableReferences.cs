using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using DravGame;

namespace ClientDataBase;

/// <summary>Checks everything that the rows of tables refer to.</summary>
public static class TableReferences
{
    /// <summary>Returns an error message for each cell that refers to something that does not exist.</summary>
    /// <param name="exists">Returns whether a file exists.</param>
    public static IEnumerable<string> Missing(IEnumerable<string> tables, Func<TableAsset, string, bool> exists) =>
        from name in tables
        let table = Table(name)
        where table is not null
        from row in table.Rows
        from cell in Lacking(row, exists)
        select $"{table.PlaceOf(row)}, column {cell.Column}: {cell.Name} does not exist";

    /// <summary>
    /// Returns the cells of a row that refer to something that does not exist: the column, the missing name, and the table that should have it (null for
    /// files).
    /// </summary>
    public static IEnumerable<(string Column, object Name, string? Table)> Lacking(TableClassBase row, Func<TableAsset, string, bool> exists) =>
        from property in row.GetType().GetProperties()
        let usual = property.GetCustomAttribute<RefersAttribute>()
        where usual is not null
        let refers = row.Referred(usual)
        from cell in Cells(property.GetValue(row))
        where !Exists(refers, cell, exists)
        select (property.Name, cell, refers.Row?.GetCustomAttribute<TableAttribute>()!.Name ?? (refers.Text is { } text ? $"String{text}" : null));

    static IEnumerable<object> Cells(object? value) =>
        (value is Array pieces ? pieces.Cast<object>() : [value!]).Where(static cell => cell is not (int and < 1 or "" or "0"));

    static bool Exists(RefersAttribute refers, object cell, Func<TableAsset, string, bool> exists) =>
        refers.Row is { } row ? Table(row.GetCustomAttribute<TableAttribute>()!.Name)?.Has(cell) == true
        : refers.Text is { } text ? StringMgr.Contains(text, cell as int? ?? (int.TryParse((string)cell, out int id) ? id : 0))
        : exists(refers.Asset!.Value, (string)cell);

    static ScriptableObjectBase? Table(string name) => ClientDataBaseManager.Get().GetOrCreateTable(name);
}
