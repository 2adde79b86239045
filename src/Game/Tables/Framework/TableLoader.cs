using System;

namespace ClientDataBase;

/// <summary>Loads, holds and finds the rows of one table.</summary>
public abstract class TableLoader<TLoader, TKey, TRow>() : ScriptableDictionaryObject<TKey, TRow>(new SerializableDictionary<TKey, TRow>())
    where TLoader : TableLoader<TLoader, TKey, TRow>
    where TKey : notnull
    where TRow : TableClassBase, new()
{
    /// <summary>The table, loaded at first use; nothing when there is none. Readers treat that like a missing row.</summary>
    public static TLoader? Get() => throw new NotImplementedException();

    public override string GetTableName() => throw new NotImplementedException();

    public override bool LoadGameTable(string data) => throw new NotImplementedException();
}
