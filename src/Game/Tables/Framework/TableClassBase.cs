using System;
using DravGame;

namespace ClientDataBase;

/// <summary>
/// Base of the rows of all tables. To declare a table, write its row class with one property for each column, and two more lines:
/// <code>
/// [Table("AILevel", Key = nameof(Level))]
/// public sealed class TableAILevel : TableClassBase
/// {
///     [Column(1)] public int Level { get; set; }
///     [Column(2)] public int AITreeLevel { get; set; }
/// }
/// public sealed class TableAILevelScriptable : TableLoader&lt;TableAILevelScriptable, int, TableAILevel&gt;;
/// public sealed class DictionaryTableAILevel : SerializableDictionary&lt;int, TableAILevel&gt;;
/// </code>
/// Another table with the same columns needs only one more line (the loader that it derives from must not be sealed):
/// <code>[Table("IOExp1")] public sealed class TableIOExp1Scriptable : TableIOExpScriptable;</code>
/// Mark a column that refers to rows of other tables, texts or files: <c>[Column(3), Refers(typeof(TableSkill))]</c>.
/// Columns can be int, float, bool, string, VFixedPoint, int[], VFixedPoint[] or string[]. Loaded texts and arrays are never null.
/// Members without [Column] are not loaded.
/// </summary>
public abstract class TableClassBase
{
    /// <summary>Error message for a row whose cells are all valid but do not fit together; null for a correct row.</summary>
    protected internal virtual string? Mistake => null;

    /// <summary>Returns what a column refers to in this row. Overridden where that depends on another column.</summary>
    /// <param name="usual">What the column refers to by its declaration.</param>
    protected internal virtual RefersAttribute Referred(RefersAttribute usual) => usual;

    /// <summary>Returns an error message if a cell, which may hold several names, has one that is no member of the enumeration.</summary>
    protected static string? UnknownOf<T>(string kind, string names) where T : struct, Enum =>
        names.Length > 0 && Array.Find(names.Split(';'), static name => !EnumNames.TryParse(name, out T _)) is { } unknown
            ? $"there is no {kind} \"{unknown}\", only {string.Join(", ", Enum.GetNames<T>())}" : null;

    /// <summary>Where the row was read; without a file for rows of downloaded texts and rows made in code.</summary>
    internal (string? File, int Line) Origin;
}

/// <summary>Gives a table its name. Stands on the row class, or on the loader of another table with the same columns.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class TableAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>Name of the column that is the key.</summary>
    public string Key { get; init; } = "ID";
}

/// <summary>Makes a property a column. The position of its cells in a record counts from 0; gaps are allowed.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ColumnAttribute(int position) : Attribute
{
    public int Position { get; } = position;
}
