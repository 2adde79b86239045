using System;

namespace Engine.Ui;

/// <summary>Arranges elements side by side, or one below the other.</summary>
public sealed class RowLayout : LayoutGroup
{
    public bool IsVertical;
    public float Spacing;

    /// <summary>Whether the row gives its elements their preferred width; otherwise they keep their current width.</summary>
    public bool FitsWidth;

    /// <summary>Whether the row gives its elements their preferred height; otherwise they keep their own.</summary>
    public bool FitsHeight;

    /// <summary>Whether elements grow to fill free space: in width if <see cref="FitsWidth"/> is set, in height if <see cref="FitsHeight"/> is set.</summary>
    public bool Stretches;

    public override float PreferredWidth => Padding.X + Padding.Z + Wish(true);
    public override float PreferredHeight => Padding.Y + Padding.W + Wish(false);

    internal override void Arrange(RectPlacement rect)
    {
        GatherElements();
        Vec2 room = rect.Size - new Vec2(Padding.X + Padding.Z, Padding.Y + Padding.W);
        // Widths come first: the height of a text depends on them.
        if (FitsWidth && FitWidths(room.X) && FitsHeight && rect.Object.Get<SizeFitter>() is not { FitsWidth: true }) Layouts.WishChanged(rect);
        float length = Wish(!IsVertical, false), extra = 0, free = (IsVertical ? room.Y : room.X) - length;
        if (Stretches && IsVertical && FitsHeight && free > 0 && Elements.Count > 0)
        {
            extra = free / Elements.Count;
            free = 0;
        }
        float at = IsVertical ? Padding.W + free * (1 - Align.Y) : Padding.X + free * Align.X;
        foreach (var element in Elements)
        {
            float width = element.Size.X, height = HeightOf(element, room.Y) + extra;
            if (IsVertical) Put(element, Padding.X + (room.X - width) * Align.X, at, width, height);
            else Put(element, at, Padding.W + (room.Y - height) * (1 - Align.Y), width, height);
            at += (IsVertical ? height : width) + Spacing;
        }
    }

    /// <summary>
    /// Sets the widths of all elements. Returns true if one has changed: texts then break into other lines, so the groups above must
    /// ask for their height again.
    /// </summary>
    bool FitWidths(float room)
    {
        bool hasChanged = false;
        float extra = !IsVertical && Stretches && Elements.Count > 0 ? MathF.Max(0, room - Wish(true, false)) / Elements.Count : 0;
        foreach (var element in Elements)
        {
            // A text that is too long breaks its lines instead of leaving the row.
            float width = MathF.Min(Layouts.Wish(element, true), room);
            width = !IsVertical ? width + extra : Stretches ? room : width;
            hasChanged |= element.Size.X != width;
            element.Size = new Vec2(width, element.Size.Y);
        }
        return hasChanged;
    }

    float HeightOf(RectPlacement element, float room) =>
        !FitsHeight ? element.Size.Y
        : IsVertical ? Layouts.Wish(element, false)
        : Stretches ? room : MathF.Min(Layouts.Wish(element, false), room);

    /// <summary>Returns the preferred size of the row: the sum of its elements along the row, the largest element across it.</summary>
    float Wish(bool isWidth, bool gathers = true)
    {
        if (gathers) GatherElements();
        bool isAlong = isWidth != IsVertical, fits = isWidth ? FitsWidth : FitsHeight;
        float wish = isAlong ? Spacing * Math.Max(0, Elements.Count - 1) : 0;
        foreach (var element in Elements)
        {
            float one = fits ? Layouts.Wish(element, isWidth) : isWidth ? element.Size.X : element.Size.Y;
            wish = isAlong ? wish + one : MathF.Max(wish, one);
        }
        return wish;
    }
}
