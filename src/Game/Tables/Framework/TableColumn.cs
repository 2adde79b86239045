using System;
using System.Linq;
using System.Reflection;
using DravGame;
using Engine.Content;

namespace ClientDataBase;

/// <summary>A column of a row class: its position, and the conversion of its cells.</summary>
sealed class TableColumn<TRow>
{
    /// <summary>All columns of the row class, ordered by position.</summary>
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

    /// <summary>Sets the property from a cell. Created when the first cell is read, since most columns are not read at the start of the program.</summary>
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

    /// <summary>Describes the expected content of a cell in error messages.</summary>
    public string Meaning => TypeName.TrimEnd('[', ']') == "int" ? "whole number" : "number such as 0.5";

    /// <param name="place">Index of the cell; -1 when the text does not have the column.</param>
    public string? CellIn(string[] cells, int place) => place < 0 ? null : cells[place];

    /// <summary>Sets the property from a cell. A missing cell, null, counts as an empty one.</summary>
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

    /// <summary>Returns an error message when the value is outside the column's limits; null for a valid value.</summary>
    public string? FindFault(TRow row)
    {
        if (limits is null) return null;
        object value = property.GetValue(row)!;
        return limits.FindFault(value is VFixedPoint number ? number.ToFloat : (int)value) is { } fault ? $"{value} {fault}" : null;
    }

    /// <summary>Replaces null by what an empty cell gives, in rows that are created in code.</summary>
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
