using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using DravGame;
using Engine.Content;
using Engine.Scenes;
using Engine.Visuals;

namespace ClientDataBase;

/// <summary>Follows everything that rows name.</summary>
public static class TableReferences
{
    /// <summary>A line for each cell that names what does not exist.</summary>
    public static IEnumerable<string> Missing(IEnumerable<string> tables) =>
        from name in tables
        let table = Table(name)
        where table is not null
        from row in table.Rows
        from cell in Lacking(row)
        select $"{name} {table.KeyOf(row)}: {cell.Column} {cell.Name} does not exist";

    /// <summary>The cells of a row that name what does not exist, and the table that should have it; files are in none.</summary>
    public static IEnumerable<(string Column, object Name, string? Table)> Lacking(TableClassBase row) =>
        from property in row.GetType().GetProperties()
        let refers = property.GetCustomAttribute<RefersAttribute>()
        where refers is not null
        from cell in Cells(property.GetValue(row))
        where !Exists(refers, cell)
        select (property.Name, cell, refers.Row?.GetCustomAttribute<TableAttribute>()!.Name ?? (refers.Text is { } text ? $"String{text}" : null));

    static IEnumerable<object> Cells(object? value) =>
        (value is Array pieces ? pieces.Cast<object>() : [value!]).Where(static cell => cell is not (int and < 1 or "" or "0"));

    static bool Exists(RefersAttribute refers, object cell) =>
        refers.Row is { } row ? Table(row.GetCustomAttribute<TableAttribute>()!.Name)?.Has(cell) == true
        : refers.Text is { } text ? StringMgr.Contains(text, cell as int? ?? (int.TryParse((string)cell, out int id) ? id : 0))
        : refers.Asset == TableAsset.Picture ? HasPicture((string)cell) : HasTemplate((string)cell);

    static bool HasPicture(string name) => name.LastIndexOf('_') is > 0 and var end
        && (Store.LoadAll<Sprite>(name[..end]).Exists(sprite => sprite.Name == name[(end + 1)..]) || Store.Load<Sprite>(name) is not null);

    static bool HasTemplate(string name) => CueTemplates.Find(name) is not null || Store.Load<SceneObject>(Path.ChangeExtension(name, null)) is not null;

    static ScriptableObjectBase? Table(string name) => ClientDataBaseManager.Get().GetOrCreateTable(name);
}
