namespace DravGame;

/// <summary>A row of the constant table, and its value while the table has no such row.</summary>
public sealed class Constant
{
    readonly VFixedPoint fallback;

    internal Constant(int row, float fallback = 0) => (Row, this.fallback) = (row, VFixedPoint.Create(fallback));

    public int Row { get; }

    /// <summary>Null while the table has no such row.</summary>
    public VFixedPoint? InTable => TableConstantScriptable.Get()?.GetData(Row)?.Value;

    public VFixedPoint Value => InTable ?? fallback;
    public float Number => Value.ToFloat;
    public int Whole => (int)Value.ToInt;

    /// <summary>Value of a constant that is a switch.</summary>
    public bool IsOn => Whole != 0;

    public static implicit operator int(Constant constant) => constant.Row;
}
