using System;

namespace Engine.Ui;

/// <summary>Arranges elements in cells of one size, row by row from the upper left.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vec2 CellSize = new(100, 100);
    public Vec2 Spacing;

    /// <summary>Number of columns; 0 for as many as the width has room for.</summary>
    public int Columns;

    /// <summary>Number of rows; 0 for as many as are needed. It counts only if <see cref="Columns"/> is 0.</summary>
    public int Rows;

    public override float PreferredWidth
    {
        get
        {
            GatherElements();
            int columns = Columns > 0 ? Columns : Rows > 0 ? Share(Elements.Count, Rows) : Elements.Count;
            return Padding.X + Padding.Z + Length(columns, CellSize.X, Spacing.X);
        }
    }

    public override float PreferredHeight
    {
        get
        {
            GatherElements();
            int columns = ColumnsIn(((RectPlacement)Placement).Size.X);
            return Padding.Y + Padding.W + Length(Share(Elements.Count, columns), CellSize.Y, Spacing.Y);
        }
    }

    internal override void Arrange(RectPlacement rect)
    {
        GatherElements();
        int columns = ColumnsIn(rect.Size.X), rows = Share(Elements.Count, columns);
        Vec2 free = rect.Size - new Vec2(
            Padding.X + Padding.Z + Length(Math.Min(columns, Elements.Count), CellSize.X, Spacing.X),
            Padding.Y + Padding.W + Length(rows, CellSize.Y, Spacing.Y));
        for (int i = 0; i < Elements.Count; i++)
            Put(Elements[i],
                Padding.X + free.X * Align.X + i % columns * (CellSize.X + Spacing.X),
                Padding.W + free.Y * (1 - Align.Y) + i / columns * (CellSize.Y + Spacing.Y), CellSize.X, CellSize.Y);
    }

    int ColumnsIn(float width)
    {
        if (Columns > 0) return Columns;
        if (Rows > 0) return Math.Max(1, Share(Elements.Count, Rows));
        float step = CellSize.X + Spacing.X;
        return step <= 0 ? 1 : Math.Max(1, (int)((width - Padding.X - Padding.Z + Spacing.X + 0.001f) / step));
    }

    static int Share(int count, int among) => (count + among - 1) / among;
    static float Length(int count, float size, float spacing) => count == 0 ? 0 : count * (size + spacing) - spacing;
}
