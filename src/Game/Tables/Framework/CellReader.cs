using System;
using System.Globalization;
using DravGame;

namespace ClientDataBase;

/// <summary>Turns cells into values, and keeps the text it is at for the error line.</summary>
sealed class CellReader
{
    static readonly char[] separators = [';', ','];

    public string Text { get; set; } = "";

    public int Int(string cell) =>
        Take(cell) ? int.Parse(Text, NumberStyles.Integer, CultureInfo.InvariantCulture) : 0;

    public float Float(string cell) =>
        Take(cell) ? float.Parse(Text, NumberStyles.Float, CultureInfo.InvariantCulture) : 0;

    public bool Bool(string cell) => Take(cell) && Utility.TypeRelate.StringToBool(Text);

    public VFixedPoint FixedPoint(string cell) =>
        Take(cell) ? Utility.TypeRelate.StringToFixedPoint(Text) : VFixedPoint.Zero;

    public string String(string cell)
    {
        Take(cell);
        return Text;
    }

    /// <summary>An empty cell is one empty piece, so no array is ever empty.</summary>
    public T[] Array<T>(string cell, Func<string, T> piece) => System.Array.ConvertAll(cell.Split(separators), text => piece(text));

    bool Take(string cell) => (Text = cell.Trim()).Length > 0;
}
