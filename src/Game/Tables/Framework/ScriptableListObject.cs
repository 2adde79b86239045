using System.Collections.Generic;

namespace ClientDataBase;

/// <summary>Base of the tables whose rows have no key, only an order.</summary>
public abstract class ScriptableListObject<T> : ScriptableObjectBase where T : class
{
    protected readonly List<T> rows = [];

    public override int Count => rows.Count;

    public T? GetData(int index) => index >= 0 && index < Count ? rows[index] : null;

    public List<T> GetAllData() => rows;

    public override void Validate() => ClientDataChecker.Instance.Check(this, rows, "");
}
