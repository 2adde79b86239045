using System.Collections.Generic;

namespace Engine.Ui;

/// <summary>Places the elements below it. Hidden ones take no room.</summary>
public abstract class LayoutGroup : LayoutController, IPreferred
{
    /// <summary>Left, lower, right and upper margin.</summary>
    public Vec4 Padding;

    /// <summary>Where the elements stand in the room that is left: 0 0 is the lower left, 0 1 the upper left.</summary>
    public Vec2 Align = new(0, 1);

    private protected readonly List<RectPlacement> Elements = new();

    public abstract float PreferredWidth { get; }
    public abstract float PreferredHeight { get; }

    private protected void GatherElements()
    {
        Elements.Clear();
        var children = Placement.Children;
        for (int i = 0; i < children.Count; i++)
            if (children[i] is RectPlacement { Object.Active: true } child && child.Object.Get<LayoutSize>() is not { IsIgnored: true })
                Elements.Add(child);
    }

    /// <summary>At a distance from the left and upper edge.</summary>
    private protected static void Put(RectPlacement element, float left, float top, float width, float height)
    {
        element.AnchorMin = element.AnchorMax = new Vec2(0, 1);
        element.SizeDelta = new Vec2(width, height);
        element.AnchoredPosition = new Vec2(left + width * element.Pivot.X, -top - height * (1 - element.Pivot.Y));
    }
}

/// <summary>Tells a group what to make of this element.</summary>
public sealed class LayoutSize : SceneComponent
{
    /// <summary>Less than zero: as large as it likes to be.</summary>
    public float Width = -1, Height = -1;

    /// <summary>The group leaves it where it is.</summary>
    public bool IsIgnored;

    public void Set(float width, float height)
    {
        Width = width;
        Height = height;
        Layouts.WishChanged(Placement);
    }
}
