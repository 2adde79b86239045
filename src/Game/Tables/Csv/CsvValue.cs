using System;
using System.Globalization;
using System.Linq;
using System.Runtime.CompilerServices;
using DravGame;

namespace Ostra.CSV;

/// <summary>
/// Typed value of a cell. Numbers of all types can be compared and are equal within a tolerance, so equal values may have different hash
/// codes: search them one by one, not in a hash table.
/// </summary>
public sealed class CsvValue
{
    public enum CsvValueType
    {
        None, Bool, Int, Long, Float, Double, String, VFixedPoint,
        ArrayInt, ArrayLong, ArrayFloat, ArrayString, ArrayVFixedPoint,
        Tuple,
    }

    public const float Epsilon = 0.0001f;

    public CsvValue(CsvValueType type, string? text)
    {
        Type = type;
        switch (type)
        {
            case CsvValueType.None: break;
            case CsvValueType.ArrayInt: ArrayValue = Pieces<int>(text!, CsvValueType.Int); break;
            case CsvValueType.ArrayLong: ArrayValue = Pieces<long>(text!, CsvValueType.Long); break;
            case CsvValueType.ArrayFloat: ArrayValue = Pieces<float>(text!, CsvValueType.Float); break;
            case CsvValueType.ArrayString: ArrayValue = text!.Split(';'); break;
            case CsvValueType.ArrayVFixedPoint: ArrayValue = Pieces<long>(text!, CsvValueType.VFixedPoint); break;
            default: Value = Parse(type, text ?? ""); break;
        }
    }

    public CsvValue(CsvValueType type, object value) : this(type, Convert.ToString(value, CultureInfo.InvariantCulture)) { }

    public CsvValue(CsvValueType type, string first, string second) => (Type, Value) = (type, Tuple.Create(first, second));

    internal CsvValue(CsvValueType type) => Type = type;

    public CsvValueType Type { get; }

    /// <summary>The value of the cell; fixed-point numbers are stored as their raw 64-bit number. Setting it does not change <see cref="Type"/>.</summary>
    public object? Value { get; set; }
    public Array? ArrayValue { get; set; }

    bool IsWhole => Type is CsvValueType.Int or CsvValueType.Long;
    bool IsNumber => IsWhole || Type is CsvValueType.Float or CsvValueType.Double;

    public static implicit operator CsvValue(bool value) => new(CsvValueType.Bool) { Value = value };
    public static implicit operator CsvValue(int value) => new(CsvValueType.Int) { Value = value };
    public static implicit operator CsvValue(long value) => new(CsvValueType.Long) { Value = value };
    public static implicit operator CsvValue(float value) => new(CsvValueType.Float) { Value = value };
    public static implicit operator CsvValue(double value) => new(CsvValueType.Double) { Value = value };
    public static implicit operator CsvValue(string? value) => new(CsvValueType.String) { Value = value };
    public static implicit operator CsvValue(VFixedPoint value) => new(CsvValueType.VFixedPoint) { Value = value.ToBinary() };

    public static explicit operator int(CsvValue value) => value.Value switch
    {
        long fixedPoint when value.Type is CsvValueType.VFixedPoint => unchecked((int)VFixedPoint.FromBinary(fixedPoint).ToInt),
        int number => number,
        long number when number is >= int.MinValue and <= int.MaxValue => (int)number,
        // 2147483648 is allowed, although it is above int.MaxValue: a float cannot hold int.MaxValue and rounds it to this number.
        float number when number is >= int.MinValue and <= 2147483648f => (int)number,
        double number when number is >= int.MinValue and <= int.MaxValue => (int)number,
        long or float or double => throw new CsvException($"can not change to int, but is {value.Datum}"),
        _ => throw new CsvException($"this is not a int, but is {value.Datum}"),
    };

    public static explicit operator long(CsvValue value) => value.Value switch
    {
        long fixedPoint when value.Type is CsvValueType.VFixedPoint => VFixedPoint.FromBinary(fixedPoint).ToInt,
        int number => number,
        long number => number,
        float number => (long)number,
        double number => (long)number,
        _ => throw new CsvException($"this is not a long,but is {value.Datum}"),
    };

    public static explicit operator float(CsvValue value) => value.Value switch
    {
        long fixedPoint when value.Type is CsvValueType.VFixedPoint => VFixedPoint.FromBinary(fixedPoint).ToFloat,
        int number => number,
        long number => number,
        float number => number,
        double number => (float)number,
        _ => throw new CsvException($"this is not a float,but is {value.Datum}"),
    };

    public static explicit operator double(CsvValue value) => value.Value switch
    {
        int number => number,
        long number when value.Type is not CsvValueType.VFixedPoint => number,
        double number => number,
        float or long => (float)value,
        _ => throw new CsvException($"this is not a double,but is {value.Datum}"),
    };

    public static explicit operator bool(CsvValue value) =>
        value.Value as bool? ?? throw new CsvException($"this is not a bool,but is {value.Datum}");

    public static explicit operator string?(CsvValue value) =>
        value.Type is CsvValueType.String ? (string?)value.Value : throw new CsvException($"this is not a string,but is {value.Datum}");

    public static explicit operator VFixedPoint(CsvValue value) =>
        value.Type is CsvValueType.VFixedPoint
            ? VFixedPoint.FromBinary((long)value.Value!)
            : throw new CsvException($"this is not a VFixedPoint,but is {value.Datum}");

    public static explicit operator int[](CsvValue value) => [.. value.Elements<int>(CsvValueType.ArrayInt, "int[]")];
    public static explicit operator long[](CsvValue value) => [.. value.Elements<long>(CsvValueType.ArrayLong, "long[]")];
    public static explicit operator float[](CsvValue value) => [.. value.Elements<float>(CsvValueType.ArrayFloat, "float[]")];
    public static explicit operator string[](CsvValue value) => value.Elements<string>(CsvValueType.ArrayString, "string[]");

    public static explicit operator VFixedPoint[](CsvValue value) =>
        Array.ConvertAll(value.Elements<long>(CsvValueType.ArrayVFixedPoint, "VFixedPoint[]"), VFixedPoint.FromBinary);

    public override bool Equals(object? obj)
    {
        if (obj is not CsvValue other || other.Type is CsvValueType.None) return false;
        if (Type is CsvValueType.None or CsvValueType.Tuple) throw new ArgumentOutOfRangeException("Error in CsvValue.Equals");
        if (!IsNumber) return Type == other.Type && Equals(Value, other.Value) && SameElements(other);
        if (!other.IsNumber) return false;
        if (IsWhole && other.IsWhole) return (long)this == (long)other;
        return Type is CsvValueType.Double || other.Type is CsvValueType.Double
            ? Math.Abs((double)this - (double)other) < Epsilon
            : Math.Abs((float)this - (float)other) < Epsilon;
    }

    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    public override string ToString() => $"(type:{Type},value:{Datum})";

    /// <summary>Returns a copy of the value. The copy of a list shares its array.</summary>
    public CsvValue Clone() => (CsvValue)MemberwiseClone();

    string? Datum => Convert.ToString(Value, CultureInfo.InvariantCulture);

    bool SameElements(CsvValue other) =>
        ArrayValue is null ? other.ArrayValue is null
        : other.ArrayValue is not null && ArrayValue.Cast<object>().SequenceEqual(other.ArrayValue.Cast<object>());

    T[] Elements<T>(CsvValueType type, string name) =>
        Type == type ? (T[])ArrayValue! : throw new CsvException($"this is not a {name}, but is {ArrayValue?.GetValue(0) ?? Datum}");

    static T[] Pieces<T>(string text, CsvValueType type) => Array.ConvertAll(text.Split(';'), piece => (T)Parse(type, piece));

    static object Parse(CsvValueType type, string text)
    {
        object? value = type switch
        {
            CsvValueType.Bool => text.ToLowerInvariant() switch
            {
                "true" or "yes" => true,
                "false" or "no" or "" => false,
                _ => null,
            },
            CsvValueType.Int => text == "" ? 0 : int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : null,
            CsvValueType.Long => text == "" ? 0L : long.TryParse(text, CultureInfo.InvariantCulture, out long number) ? number : null,
            CsvValueType.Float => text == "" ? 0f : float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : null,
            CsvValueType.Double => text == "" ? 0d : double.TryParse(text, CultureInfo.InvariantCulture, out double number) ? number : null,
            CsvValueType.VFixedPoint => text == "" ? 0L : VFixedPoint.TryParse(text, out var number) ? number.ToBinary() : null,
            CsvValueType.String => text,
            _ => throw new ArgumentOutOfRangeException(nameof(type)),
        };
        string kind = type is CsvValueType.VFixedPoint ? "VFixedPoint" : type.ToString().ToLowerInvariant();
        return value ?? throw new CsvException($"parse {kind} error,string is {text}");
    }
}
