using DravGame;

namespace ClientDataBase;

/// <summary>Base of the tables whose rows have a key.</summary>
public abstract class ScriptableDictionaryObject<TKey, TValue>(SerializableDictionary<TKey, TValue> rows) : ScriptableObjectBase
    where TKey : notnull
    where TValue : class
{
    protected readonly SerializableDictionary<TKey, TValue> rows = rows;

    public override int Count => rows.Count;

    public TValue? GetData(TKey id) => rows.TryGetValue(id, out var row) ? row : null;

    public bool Containes(TKey id) => rows.ContainsKey(id);

    /// <summary>Returns all rows by key, in the order of the table's text. This is not a copy.</summary>
    public SerializableDictionary<TKey, TValue> GetAllData() => rows;

    public override bool CheckField(string fieldName, string checkVal)
    {
        foreach (TValue row in rows.Values)
        {
            if (AccessExtensions.GetPropertyValue(row, fieldName)?.ToString() == checkVal) return true;
        }
        return false;
    }
}
