namespace DravGame;

/// <summary>A constant from the constant table, with a default that is used while the table lacks its row.</summary>
public sealed class Constant
{
    readonly VFixedPoint fallback;

    internal Constant(int row, float fallback = 0) => (Row, this.fallback) = (row, VFixedPoint.Create(fallback));

    public int Row { get; }

    /// <summary>Value of the constant in the constant table; null when the table has no row for it.</summary>
    public VFixedPoint? InTable => TableConstantScriptable.Get()?.GetData(Row)?.Value;

    public VFixedPoint Value => InTable ?? fallback;
    public float Number => Value.ToFloat;
    public int Whole => (int)Value.ToInt;

    /// <summary>True when the constant, which must be a switch, is on.</summary>
    public bool IsOn => Whole != 0;

    public static implicit operator int(Constant constant) => constant.Row;
}
