using System.Collections.Generic;

namespace Engine.Ui;

/// <summary>Base class of components that arrange the elements below them. Hidden elements take no room.</summary>
public abstract class LayoutGroup : LayoutController, IPreferred
{
    /// <summary>Left, lower, right and upper margin between the group's edges and its elements, in units of the canvas.</summary>
    public Vec4 Padding;

    /// <summary>Alignment of the elements if there is room left: 0 0 is the lower left, 0 1 the upper left.</summary>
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

    /// <summary>Places an element at a distance from the left and the upper edge of the group.</summary>
    private protected static void Put(RectPlacement element, float left, float top, float width, float height)
    {
        element.AnchorMin = element.AnchorMax = new Vec2(0, 1);
        element.SizeDelta = new Vec2(width, height);
        element.AnchoredPosition = new Vec2(left + width * element.Pivot.X, -top - height * (1 - element.Pivot.Y));
    }
}

/// <summary>Changes how a layout group treats the element that has this component.</summary>
public sealed class LayoutSize : SceneComponent
{
    /// <summary>Width that the layout group gives the element, in units of the canvas; negative for the element's preferred width.</summary>
    public float Width = -1;

    /// <summary>Height that the layout group gives the element, in units of the canvas; negative for the element's preferred height.</summary>
    public float Height = -1;

    /// <summary>True if the layout group leaves the element where it is.</summary>
    public bool IsIgnored;

    public void Set(float width, float height)
    {
        Width = width;
        Height = height;
        Layouts.WishChanged(Placement);
    }
}
