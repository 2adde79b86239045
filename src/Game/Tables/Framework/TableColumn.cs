using System;
using System.Linq;
using System.Reflection;
using DravGame;
using Engine.Content;

namespace ClientDataBase;

/// <summary>One column of a row class: where its cells stand, and how they come into a row.</summary>
sealed class TableColumn<TRow>
{
    /// <summary>In the order of their positions.</summary>
    public static readonly TableColumn<TRow>[] All =
    [
        .. from property in typeof(TRow).GetProperties()
           let column = property.GetCustomAttribute<ColumnAttribute>()
           where column is not null
           orderby column.Position
           select new TableColumn<TRow>(property, column),
    ];

    readonly PropertyInfo property;
    readonly ColumnAttribute column;
    readonly WithinAttribute? limits;

    /// <summary>Made at the first cell: at the start of the program most columns of most tables are never filled.</summary>
    Action<TRow, CellReader, string>? fill;

    TableColumn(PropertyInfo property, ColumnAttribute column)
    {
        (this.property, this.column) = (property, column);
        limits = property.GetCustomAttribute<WithinAttribute>();
    }

    public string Name => property.Name;
    public int Position => column.Position;

    public string TypeName => property.PropertyType switch
    {
        var type when type == typeof(int) => "int",
        var type when type == typeof(float) => "float",
        var type when type == typeof(bool) => "bool",
        var type when type == typeof(string) => "string",
        var type when type == typeof(int[]) => "int[]",
        var type when type == typeof(string[]) => "string[]",
        var type => type.Name,
    };

    /// <summary>What a cell must be, for the author of a table.</summary>
    public string Meaning => TypeName.TrimEnd('[', ']') == "int" ? "whole number" : "number such as 0.5";

    /// <param name="place">-1 for a column that the text leaves out.</param>
    public string? CellIn(string[] cells, int place) => place < 0 ? null : cells[place];

    /// <summary>No cell, in files that leave the column out, is like an empty one.</summary>
    public void Fill(TRow row, CellReader cells, string? cell)
    {
        if (cell is null && property.PropertyType.IsValueType) return;
        fill ??= property.PropertyType switch
        {
            var type when type == typeof(int) => Setter(static (cells, cell) => cells.Int(cell)),
            var type when type == typeof(float) => Setter(static (cells, cell) => cells.Float(cell)),
            var type when type == typeof(bool) => Setter(static (cells, cell) => cells.Bool(cell)),
            var type when type == typeof(string) => Setter(static (cells, cell) => cells.String(cell)),
            var type when type == typeof(VFixedPoint) => Setter(static (cells, cell) => cells.FixedPoint(cell)),
            var type when type == typeof(int[]) => Setter(static (cells, cell) => cells.Array(cell, cells.Int)),
            var type when type == typeof(string[]) => Setter(static (cells, cell) => cells.Array(cell, cells.String)),
            var type when type == typeof(VFixedPoint[]) => Setter(static (cells, cell) => cells.Array(cell, cells.FixedPoint)),
            var type => throw new NotSupportedException($"No column can hold {type.Name}"),
        };
        fill(row, cells, cell ?? "");
    }

    /// <summary>For the author of the table; null for a number with which a match can go on.</summary>
    public string? FindFault(TRow row)
    {
        if (limits is null) return null;
        object value = property.GetValue(row)!;
        return limits.FindFault(value is VFixedPoint number ? number.ToFloat : (int)value) is { } fault ? $"{value} {fault}" : null;
    }

    /// <summary>Texts and lists are never nothing, in rows made in code neither.</summary>
    public void FillGap(TRow row)
    {
        if (property.PropertyType.IsValueType) return;
        var get = property.GetMethod!.CreateDelegate<Func<TRow, object?>>();
        if (get(row) is null) Fill(row, new CellReader(), null);
    }

    Action<TRow, CellReader, string> Setter<T>(Func<CellReader, string, T> convert)
    {
        var set = property.SetMethod!.CreateDelegate<Action<TRow, T>>();
        return (row, cells, cell) => set(row, convert(cells, cell));
    }
}
