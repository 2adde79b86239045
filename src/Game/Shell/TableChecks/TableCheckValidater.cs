using System;
using System.Collections;
using System.Collections.Generic;

namespace ClientDataBase;

/// <summary>A rule for the cells of a table column.</summary>
public interface ITableCheckValidateNodeBase
{
    /// <summary>Returns whether the rule can check table columns of the given type.</summary>
    bool Constraint(Type type);

    bool Validate(Type fieldType, string fieldVaule);

    /// <summary>Returns a description of the rule for the authors of tables.</summary>
    string GetDesc();
}

/// <summary>The rules of a table, by column name.</summary>
public sealed class TableCheckValidater : IEnumerable<KeyValuePair<string, List<ITableCheckValidateNodeBase>>>
{
    readonly List<KeyValuePair<string, List<ITableCheckValidateNodeBase>>> fieldValidates = [];

    public bool Contains(string fieldName) => fieldValidates.Exists(field => field.Key == fieldName);

    public void AddValidate(string fieldName, ITableCheckValidateNodeBase validateAction)
    {
        if (!Contains(fieldName)) fieldValidates.Add(new(fieldName, []));
        fieldValidates.Find(field => field.Key == fieldName).Value.Add(validateAction);
    }

    public IEnumerator<KeyValuePair<string, List<ITableCheckValidateNodeBase>>> GetEnumerator() => fieldValidates.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
