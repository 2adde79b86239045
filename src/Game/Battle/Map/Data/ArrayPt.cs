/*
 * Addresses a floor cell as a mutable value; both Equals overloads and != go through ==, so
 * equality is defined in one place.
 */
using System;

namespace DravGame;

/// <summary>Row and column of a cell in the floor grid.</summary>
public struct ArrayPt(int row, int column) : IEquatable<ArrayPt>
{
    public int Row = row, Column = column;

    /// <summary>
    /// Row and column -1 lie outside any grid, whereas a default ArrayPt is (0, 0), which is a real
    /// cell.
    /// </summary>
    public static ArrayPt InvalidPt => new(-1, -1);

    public void SetDefault() => Set(0, 0);

    public void Set(int row, int column)
    {
        Row = row;
        Column = column;
    }

    public void Set(ArrayPt other) => this = other;

    public static bool operator ==(ArrayPt a, ArrayPt b) => a.Row == b.Row && a.Column == b.Column;
    public static bool operator !=(ArrayPt a, ArrayPt b) => !(a == b);
    public readonly bool Equals(ArrayPt other) => this == other;
    public override readonly bool Equals(object? other) => other is ArrayPt point && this == point;
    public override readonly int GetHashCode() => HashCode.Combine(Row, Column);
    public override readonly string ToString() => $"({Row}, {Column})";
}
