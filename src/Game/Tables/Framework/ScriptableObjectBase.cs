namespace ClientDataBase;

/// <summary>A loaded table, whatever its rows.</summary>
public abstract class ScriptableObjectBase
{
    public abstract string GetTableName();

    /// <summary>Replaces the rows by those of a table text; false for an empty text.</summary>
    public abstract bool LoadGameTable(string data);

    /// <summary>The import into stored assets is a matter of tools: the client has none.</summary>
    public virtual bool LoadGameTable(bool bSaveToAsset) => false;

    public abstract int Count { get; }

    /// <summary>Whether some row's column of that name has that text.</summary>
    public abstract bool CheckField(string fieldName, string checkVal);
}
