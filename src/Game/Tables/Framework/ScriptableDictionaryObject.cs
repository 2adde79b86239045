using DravGame;

namespace ClientDataBase;

/// <summary>A table whose rows are found by a key.</summary>
public abstract class ScriptableDictionaryObject<TKey, TValue>(SerializableDictionary<TKey, TValue> rows) : ScriptableObjectBase
    where TKey : notnull
    where TValue : class
{
    protected readonly SerializableDictionary<TKey, TValue> rows = rows;

    public override int Count => rows.Count;

    public TValue? GetData(TKey id) => rows.TryGetValue(id, out var row) ? row : null;

    public bool Containes(TKey id) => rows.ContainsKey(id);

    /// <summary>The rows themselves, in the order of the table's text.</summary>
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
