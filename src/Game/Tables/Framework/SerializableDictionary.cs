using System.Collections.Generic;

namespace ClientDataBase;

/// <summary>The rows of a table by key. Walking it gives them in the order in which they were added.</summary>
public class SerializableDictionary<TKey, TValue> : OrderedDictionary<TKey, TValue> where TKey : notnull
{
    TKey[]? keys;
    TValue?[]? values;

    /// <summary>What a stored table holds: keys and values side by side, or neither when there are no rows.</summary>
    public (TKey[]? Keys, TValue?[]? Values) Stored
    {
        get => (keys, values);
        set => (keys, values) = value;
    }

    public void BeforeSave() => Stored = Count == 0 ? default : ([.. Keys], [.. Values]);

    /// <summary>Of a key that was stored twice the later value holds; missing values are nothing.</summary>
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
