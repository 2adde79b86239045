using System.Collections.Generic;

namespace ClientDataBase;

/// <summary>Rows of a table by key. Enumerates them in the order in which they were added.</summary>
public class SerializableDictionary<TKey, TValue> : OrderedDictionary<TKey, TValue> where TKey : notnull
{
    TKey[]? keys;
    TValue?[]? values;

    /// <summary>Keys and values as a stored table has them, in two arrays of the same order; both null when there are no rows.</summary>
    public (TKey[]? Keys, TValue?[]? Values) Stored
    {
        get => (keys, values);
        set => (keys, values) = value;
    }

    public void BeforeSave() => Stored = Count == 0 ? default : ([.. Keys], [.. Values]);

    /// <summary>Fills the dictionary from the stored arrays. For a repeated key the last value counts; a missing value becomes the default.</summary>
    public void AfterLoad()
    {
        if (keys is not null && values is not null)
        {
            Clear();
            for (int i = 0; i < keys.Length; i++) this[keys[i]] = i < values.Length ? values[i]! : default!;
        }
        Stored = default;
    }
}
