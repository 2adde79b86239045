using System;
using Engine.Visuals;

namespace Engine.Ui;

/// <summary>Base class of canvas elements, which have a colour and take up their object's rectangle.</summary>
public abstract class Widget : SceneComponent
{
    public Colour Colour = Colour.White;

    /// <summary>Whether pointers hit the widget; otherwise they pass to what lies behind.</summary>
    public bool TakesHits = true;

    /// <summary>False for an area that is enlarged for thumbs: only fingers hit it, and the mouse passes through.</summary>
    public bool TakesMouse = true;

    /// <summary>Whether the widget is drawn. If not, it can still be hit.</summary>
    public bool Draws = true;

    /// <summary>Material of the widget, such as "Glow", which adds light; null for the plain one.</summary>
    public Material? Material;

    /// <summary>Factor on the widget's colour, with which a button shows that it is pressed or locked.</summary>
    internal Colour Shade = Colour.White;

    /// <summary>Offset at which the widget is drawn, in its own units. Pointers still hit it at its place.</summary>
    internal Vec2 Shift;

    /// <summary>Effect that changes the corners of the widget's quads each time it is drawn; null for none.</summary>
    internal CornerEffect? Effect;

    /// <summary>The object's rectangle in its own coordinates; a point if the object has none.</summary>
    public Rect Rect => (Object.Placement as RectPlacement)?.Rect ?? default;

    /// <summary>Rectangle that contains everything that the widget draws; a text may run out of its own rectangle.</summary>
    public virtual Rect Extent => Rect;

    /// <summary>Draws the widget as quads in its own coordinates, whose origin is the pivot.</summary>
    public abstract void Write(WidgetPainter painter);

    /// <summary>Whether a point in the widget's own coordinates hits it.</summary>
    public virtual bool Holds(Vec2 point) => Rect.Contains(point);

    internal virtual string Describe(float alpha)
    {
        Vec3 at = Placement.ToWorld(Rect.Centre);
        return $"{GetType().Name} {Drawable.PathOf(Placement)} at {MathF.Round(at.X)} {MathF.Round(at.Y)} {Colour.WithAlpha(Colour.A * alpha)}";
    }
}
