using System;
using System.Collections.Generic;

namespace Engine.Ui;

/// <summary>A component of a list row that is told the index of the item that the row shows from now on.</summary>
public interface IListCell
{
    void ScrollCellIndex(int idx);
}

/// <summary>
/// The content of a <see cref="ScrollView"/> with any number of rows, of which only the visible ones exist, and the next one at each end, to
/// which the arrow keys lead. A row that leaves the view returns at the other end with the item that belongs there.
/// </summary>
public sealed class LongList : SceneComponent
{
    public ScrollView View = null!;
    public float Spacing = 8;

    /// <summary>The existing rows, each with the index of the item that it shows; -1 for none.</summary>
    readonly List<(SceneObject Object, int Shown)> rows = [];

    SceneObject? template;
    Action<SceneObject>? make;
    Action<SceneObject, int>? fill;
    float step = 1;
    int count;

    /// <summary>Number of items in the list. Setting it fills all rows again, even with the same number, since items may have changed.</summary>
    public int Count
    {
        get => count;
        set
        {
            count = value;
            Rows.SizeDelta = new Vec2(0, MathF.Max(0, count * step - Spacing));
            for (int i = 0; i < rows.Count; i++) rows[i] = (rows[i].Object, -1);
            // With fewer items than before, the visible part of the list may lie beyond the last item.
            Rows.AnchoredPosition = new Vec2(0, Math.Clamp(Rows.AnchoredPosition.Y, 0, MathF.Max(0, Rows.SizeDelta.Y - Room)));
            Refresh(default);
        }
    }

    RectPlacement Rows => (RectPlacement)Placement;
    float Room => (View.Viewport ?? (RectPlacement)View.Placement).Size.Y;

    /// <summary>Index of the last item that has a row; -1 for none.</summary>
    public int LastSeen
    {
        get
        {
            int last = -1;
            foreach (var (_, shown) in rows) last = Math.Max(last, shown);
            return last;
        }
    }

    /// <param name="made">Called once for each new row.</param>
    /// <param name="filled">Called with a row and the index of the item that the row shows from now on; null for rows that fill themselves.</param>
    public void Show(int items, SceneObject row, Action<SceneObject> made, Action<SceneObject, int>? filled)
    {
        if (row != template)
        {
            rows.ForEach(static old => old.Object.Destroy());
            rows.Clear();
            template = row;
        }
        (make, fill) = (made, filled);
        step = ((RectPlacement)row.Placement).SizeDelta.Y + Spacing;
        Count = items;
    }

    public override void OnEnabled() => View.OnChanged.Add(Refresh);
    public override void OnDisabled() => View.OnChanged.Remove(Refresh);

    void Refresh(Vec2 position)
    {
        if (template is null) return;
        while (rows.Count < Math.Min(count, (int)(Room / step) + 3)) rows.Add((Make(), -1));
        int first = Math.Max(0, (int)(Rows.AnchoredPosition.Y / step) - 1);
        for (int number = first; number < first + rows.Count; number++)
        {
            int place = number % rows.Count;
            (SceneObject row, int shown) = rows[place];
            if (shown == number) continue;
            row.Active = number < count;
            rows[place] = (row, row.Active ? number : -1);
            if (!row.Active) continue;
            ((RectPlacement)row.Placement).AnchoredPosition = new Vec2(0, -number * step);
            fill?.Invoke(row, number);
            row.Get<IListCell>()?.ScrollCellIndex(number);
        }
    }

    /// <summary>Makes a row as wide as the list.</summary>
    SceneObject Make()
    {
        SceneObject row = SceneObject.Copy(template!, Placement);
        var rect = (RectPlacement)row.Placement;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new Vec2(0, 1), Vec2.One, new Vec2(0.5f, 1));
        rect.SizeDelta = new Vec2(0, step - Spacing);
        make!(row);
        return row;
    }
}
