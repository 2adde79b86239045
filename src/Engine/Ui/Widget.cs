using System;
using Engine.Visuals;

namespace Engine.Ui;

/// <summary>Something on a canvas that has a colour and takes up its object's rectangle.</summary>
public abstract class Widget : SceneComponent
{
    public Colour Colour = Colour.White;

    /// <summary>Pointers hit it; false lets them through to what lies behind.</summary>
    public bool TakesHits = true;

    /// <summary>False: only fingers hit it, and the mouse passes through areas that are wide for the sake of thumbs.</summary>
    public bool TakesMouse = true;

    /// <summary>Switched off, it can still be hit.</summary>
    public bool Draws = true;

    /// <summary>Null: the plain one. "Glow" adds light.</summary>
    public Material? Material;

    /// <summary>What a button makes of it while it is pressed or switched off; its own colour stays.</summary>
    internal Colour Shade = Colour.White;

    /// <summary>How far from its place it is drawn, in its own units. Pointers still meet it at its place.</summary>
    internal Vec2 Shift;

    /// <summary>Changes the corners last, after the widget has written them.</summary>
    internal CornerEffect? Effect;

    /// <summary>An object without a rectangle is a point.</summary>
    public Rect Rect => (Object.Placement as RectPlacement)?.Rect ?? default;

    /// <summary>All that it draws lies in here; a text may run out of its rectangle.</summary>
    public virtual Rect Extent => Rect;

    /// <summary>Quads in its own coordinates, whose origin is the pivot.</summary>
    public abstract void Write(WidgetPainter painter);

    /// <summary>Whether a point in its own coordinates hits it.</summary>
    public virtual bool Holds(Vec2 point) => Rect.Contains(point);

    internal virtual string Describe(float alpha)
    {
        Vec3 at = Placement.ToWorld(Rect.Centre);
        return $"{GetType().Name} {Drawable.PathOf(Placement)} at {MathF.Round(at.X)} {MathF.Round(at.Y)} {Colour.WithAlpha(Colour.A * alpha)}";
    }
}
