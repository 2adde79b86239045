using DravGame;

namespace Ostra.CSV;

/// <summary>A cell of a record, with its column.</summary>
public sealed class CsvConfigField(int sequence, bool isKey, bool isIndex, string name, CsvValue value)
{
    public int Sequence => sequence;
    public bool IsKey => isKey;
    public bool IsIndex => isIndex;
    public string Name => name;
    public CsvValue Value { get; set; } = value;

    public static explicit operator int(CsvConfigField field) => (int)field.Value;
    public static explicit operator long(CsvConfigField field) => (long)field.Value;
    public static explicit operator float(CsvConfigField field) => (float)field.Value;
    public static explicit operator double(CsvConfigField field) => (double)field.Value;
    public static explicit operator bool(CsvConfigField field) => (bool)field.Value;
    public static explicit operator string?(CsvConfigField field) => (string?)field.Value;
    public static explicit operator VFixedPoint(CsvConfigField field) => (VFixedPoint)field.Value;

    /// <summary>Converts the field to an array of whole numbers. A missing field gives an empty array.</summary>
    public static explicit operator int[](CsvConfigField? field) => field is null ? [] : (int[])field.Value;
    public static explicit operator float[](CsvConfigField? field) => field is null ? [] : (float[])field.Value;

    public CsvConfigField Clone() => new(sequence, isKey, isIndex, name, Value.Clone());
}
