using System.Collections.Generic;

namespace ClientDataBase;

/// <summary>A table, whatever its rows.</summary>
public abstract class ScriptableObjectBase
{
    /// <summary>Tables are made from their texts when they are asked for: there is nothing to import.</summary>
    public bool LoadGameTable(bool savesAsset) => false;

    public abstract string GetTableName();

    /// <summary>Replaces the rows by those of a table text; false for an empty text.</summary>
    public abstract bool LoadGameTable(string? data);

    public abstract int Count { get; }

    /// <summary>Leaves out what a match could not bear.</summary>
    public abstract void Validate();

    /// <summary>Whether some row's column of that name has that text.</summary>
    public abstract bool CheckField(string fieldName, string checkVal);

    internal abstract IEnumerable<TableClassBase> Rows { get; }
    internal abstract bool Has(object key);
    internal abstract void Remove(object key);
    internal abstract object KeyOf(TableClassBase row);

    /// <summary>Adds the rows of a file whose second record names the columns that it carries, in any order.</summary>
    /// <param name="text">What is in it, if that is known already.</param>
    internal abstract void AddFile(string path, byte[]? text = null);

    /// <summary>Runs once all rows of the table's text or files are there: the place to check rows against each other.</summary>
    protected internal virtual void OnLoaded() { }
}
