using System;
using System.Globalization;
using DravGame;

namespace ClientDataBase;

/// <summary>Converts the cells of a table to values, and keeps the current text for error messages.</summary>
sealed class CellReader
{
    /// <summary>Most digits after the point of a fixed-point number. Longer ones overflow and give another number.</summary>
    const int MostDigits = 9;

    static readonly char[] separators = [';', ','];

    public string Text { get; private set; } = "";

    /// <summary>Warning about the last cell, which was converted but is probably a mistake; null for none.</summary>
    public string? Doubt { get; private set; }

    public int Int(string cell) =>
        Take(cell) ? int.Parse(Text, NumberStyles.Integer, CultureInfo.InvariantCulture) : 0;

    public float Float(string cell) =>
        Take(cell) ? float.Parse(Text, NumberStyles.Float, CultureInfo.InvariantCulture) : 0;

    public bool Bool(string cell)
    {
        if (!Take(cell)) return false;
        if (!Utility.TypeRelate.IsBool(Text)) Doubt = $"\"{Text}\" is neither T nor F and counts as F";
        return Utility.TypeRelate.StringToBool(Text);
    }

    public VFixedPoint FixedPoint(string cell)
    {
        if (!Take(cell)) return VFixedPoint.Zero;
        var value = Utility.TypeRelate.StringToFixedPoint(Text);
        if (Text.Length - 1 - Text.IndexOf('.') > MostDigits && Text.Contains('.'))
            Doubt = $"{Text} has more than {MostDigits} digits after the point and becomes {value}";
        return value;
    }

    public string String(string cell)
    {
        Take(cell);
        return Text;
    }

    /// <summary>Converts a cell to a list. An empty cell gives a list with one empty element, so lists are never empty.</summary>
    public T[] Array<T>(string cell, Func<string, T> piece) => System.Array.ConvertAll(cell.Split(separators), text => piece(text));

    public void Begin() => Doubt = null;

    bool Take(string cell) => (Text = cell.Trim()).Length > 0;
}
