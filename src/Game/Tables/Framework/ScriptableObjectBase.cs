using System.Collections.Generic;

namespace ClientDataBase;

/// <summary>Base of all tables.</summary>
public abstract class ScriptableObjectBase
{
    /// <summary>Does nothing and returns false: tables need no import, since they are read from their texts on first use.</summary>
    public bool LoadGameTable(bool savesAsset) => false;

    public abstract string GetTableName();

    /// <summary>Replaces the rows of the table by those of a table text. Returns false for an empty text.</summary>
    public abstract bool LoadGameTable(string? data);

    public abstract int Count { get; }

    /// <summary>Removes the rows that break a rule of the table and would stop a match.</summary>
    public abstract void Validate();

    /// <summary>Returns whether any row of the table has the given text in the given column.</summary>
    public abstract bool CheckField(string fieldName, string checkVal);

    internal abstract IEnumerable<TableClassBase> Rows { get; }
    internal abstract bool Has(object key);
    internal abstract void Remove(object key);
    internal abstract object KeyOf(TableClassBase row);

    /// <summary>Returns the file and line of a row, for messages to the authors of tables.</summary>
    internal string PlaceOf(TableClassBase row) => $"{row.Origin.File ?? $"Table {GetTableName()}"} line {row.Origin.Line}";

    /// <summary>Adds the rows of a file to the table. The second record of the file names the columns, which may be any of the table's, in any order.</summary>
    /// <param name="text">Content of the file; null to read it from the disk.</param>
    internal abstract void AddFile(string path, byte[]? text = null);

    /// <summary>Called when all rows of the table have been loaded. Override this to check rows against each other.</summary>
    protected internal virtual void OnLoaded() { }
}
