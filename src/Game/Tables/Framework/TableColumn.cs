using System;
using System.Linq;
using System.Reflection;
using DravGame;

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
           select new TableColumn<TRow>(property, column.Position),
    ];

    readonly Action<TRow, CellReader, string> fill;
    readonly PropertyInfo property;

    public string Name => property.Name;
    public string TypeName { get; }
    public int Position { get; }

    TableColumn(PropertyInfo property, int position)
    {
        this.property = property;
        Position = position;
        (TypeName, fill) = property.PropertyType switch
        {
            var type when type == typeof(int) => ("int", Setter(property, static (cells, cell) => cells.Int(cell))),
            var type when type == typeof(VFixedPoint) => ("VFixedPoint", Setter(property, static (cells, cell) => cells.FixedPoint(cell))),
            var type when type == typeof(string) => ("string", Setter(property, static (cells, cell) => cells.String(cell))),
            var type when type == typeof(bool) => ("bool", Setter(property, static (cells, cell) => cells.Bool(cell))),
            var type when type == typeof(float) => ("float", Setter(property, static (cells, cell) => cells.Float(cell))),
            var type when type == typeof(int[]) => ("int[]", Setter(property, static (cells, cell) => cells.Array(cell, cells.Int))),
            var type when type == typeof(string[]) => ("string[]", Setter(property, static (cells, cell) => cells.Array(cell, cells.String))),
            var type when type == typeof(VFixedPoint[]) => ("VFixedPoint[]", Setter(property, static (cells, cell) => cells.Array(cell, cells.FixedPoint))),
            var type => throw new NotSupportedException($"{typeof(TRow).Name}.{Name}: no column can hold {type.Name}"),
        };
    }

    public void Fill(TRow row, CellReader cells, string cell) => fill(row, cells, cell);

    /// <summary>What a row made in code leaves out becomes what an empty cell gives.</summary>
    public void FillGap(TRow row)
    {
        if (property.GetValue(row) is null) Fill(row, new CellReader(), "");
    }

    static Action<TRow, CellReader, string> Setter<T>(PropertyInfo property, Func<CellReader, string, T> convert)
    {
        var set = property.SetMethod!.CreateDelegate<Action<TRow, T>>();
        return (row, cells, cell) => set(row, convert(cells, cell));
    }
}
