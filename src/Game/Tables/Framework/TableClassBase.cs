using System;

namespace ClientDataBase;

/// <summary>
/// A row of a table. The whole declaration of a table is its row with one property a column, and two lines:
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
/// A second table with the same columns is one more line (its base is then not sealed):
/// <code>[Table("IOExp1")] public sealed class TableIOExp1Scriptable : TableIOExpScriptable;</code>
/// A column that names rows of other tables, texts or files says so: <c>[Column(3), Refers(typeof(TableSkill))]</c>.
/// Columns are int, float, bool, string, VFixedPoint, int[], VFixedPoint[] or string[]. After a load no text and no
/// array is null. Members without [Column] belong to the row's own code.
/// </summary>
public abstract class TableClassBase
{
    /// <summary>What is wrong with the row though each of its cells can be read, for the author of the table.</summary>
    protected internal virtual string? Mistake => null;
}

/// <summary>Names a table, on its row class or on the loader of a further table with the same columns.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class TableAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>The column by which rows are found.</summary>
    public string Key { get; init; } = "ID";
}

/// <summary>The place of a column's cell in the records of the table's text, counted from 0. Gaps are allowed.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ColumnAttribute(int position) : Attribute
{
    public int Position { get; } = position;
}
