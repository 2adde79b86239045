using System.Collections.Generic;

namespace ClientDataBase;

/// <summary>A table whose rows have no key, only their order.</summary>
public abstract class ScriptableListObject<T> : ScriptableObjectBase where T : class
{
    protected readonly List<T> m_tableList = [];

    public override int Count => m_tableList.Count;

    public T? GetData(int index) => index >= 0 && index < Count ? m_tableList[index] : null;

    public List<T> GetAllData() => m_tableList;
}
