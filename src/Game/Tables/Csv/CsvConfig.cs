using System.Collections;
using System.Collections.Generic;
using DravGame;

namespace Ostra.CSV;

/// <summary>A record of a typed CSV text, with its fields by name and by position.</summary>
public sealed class CsvConfig : IEnumerable<CsvConfigField>
{
    readonly OrderedDictionary<string, CsvConfigField> namedFields = [];
    readonly Dictionary<int, CsvConfigField> indexedFields = [];

    public CsvConfigField? this[int sequence] => indexedFields.GetValueOrDefault(sequence);
    public CsvConfigField? this[string name] => namedFields.GetValueOrDefault(name);

    public bool IsFieldExist(string name) => namedFields.ContainsKey(name);

    /// <summary>Adds a field. Returns false, without any change, when there is already one of that name.</summary>
    public bool AddField(CsvConfigField field)
    {
        if (!namedFields.TryAdd(field.Name, field)) return false;
        indexedFields[field.Sequence] = field;
        return true;
    }

    public void Set(string name, int value) => Set(name, (CsvValue)value);
    public void Set(string name, string value) => Set(name, (CsvValue)value);
    public void Set(string name, bool value) => Set(name, (CsvValue)value);
    public void Set(string name, VFixedPoint value) => Set(name, (CsvValue)value);
    public void Set(string name, float value) => Set(name, (CsvValue)value);

    public CsvConfig Clone()
    {
        var copy = new CsvConfig();
        foreach (var field in this) copy.AddField(field.Clone());
        return copy;
    }

    public IEnumerator<CsvConfigField> GetEnumerator() => namedFields.Values.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Sets the value of a field, adding the field if needed. An existing field keeps its type.</summary>
    void Set(string name, CsvValue value)
    {
        if (this[name] is { } field) field.Value.Value = value.Value;
        else AddField(new CsvConfigField(namedFields.Count, false, false, name, value));
    }
}
