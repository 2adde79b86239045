namespace Engine.Ui;

/// <summary>A component that is told once a frame when the size of its object's <see cref="RectPlacement"/> has changed.</summary>
public interface IResized
{
    void OnResized();
}

/// <summary>
/// A rectangle that is attached to its parent's rectangle. The anchors are two points in the parent, as fractions of its size: where
/// they are one point the rectangle keeps its size, where they lie apart it stretches with the parent. Size and position are
/// computed when they are read, so they are right in the line after a change.
/// </summary>
public sealed class RectPlacement : Placement
{
    [Saved] Vec2 anchorMin = new(0.5f, 0.5f), anchorMax = new(0.5f, 0.5f), pivot = new(0.5f, 0.5f);
    [Saved] Vec2 anchored, sizeDelta = new(100, 100);
    [Saved] float depth;

    Vec2 size;

    /// <summary>True while <see cref="Layouts"/> remembers the rectangle's former size, to notify components if the size has changed.</summary>
    internal bool IsWatched;

    /// <summary>The lower left anchor, as a fraction of the parent's size.</summary>
    public Vec2 AnchorMin
    {
        get => anchorMin;
        set => Resize(ref anchorMin, value);
    }

    /// <summary>The upper right anchor, as a fraction of the parent's size.</summary>
    public Vec2 AnchorMax
    {
        get => anchorMax;
        set => Resize(ref anchorMax, value);
    }

    /// <summary>The point of the rectangle that stands at the placement's position, as a fraction of its size.</summary>
    public Vec2 Pivot
    {
        get => pivot;
        set => Resize(ref pivot, value);
    }

    /// <summary>Offset from the rectangle's anchors to its pivot, in units of the canvas.</summary>
    public Vec2 AnchoredPosition
    {
        get => anchored;
        set => Set(ref anchored, value);
    }

    public Vec3 AnchoredPosition3D
    {
        get => new(anchored.X, anchored.Y, depth);
        set => Put(new Vec2(value.X, value.Y), value.Z);
    }

    /// <summary>Difference between the size of the rectangle and the space between its anchors, in units of the canvas.</summary>
    public Vec2 SizeDelta
    {
        get => sizeDelta;
        set => Resize(ref sizeDelta, value);
    }

    /// <summary>Offset from the lower left anchor to the rectangle's lower left corner. Setting it does not move the upper right corner.</summary>
    public Vec2 OffsetMin
    {
        get => anchored - sizeDelta * pivot;
        set
        {
            Vec2 change = value - OffsetMin;
            anchored += change * (Vec2.One - pivot);
            Resize(ref sizeDelta, sizeDelta - change);
        }
    }

    /// <summary>Offset from the upper right anchor to the rectangle's upper right corner. Setting it does not move the lower left corner.</summary>
    public Vec2 OffsetMax
    {
        get => anchored + sizeDelta * (Vec2.One - pivot);
        set
        {
            Vec2 change = value - OffsetMax;
            anchored += change * pivot;
            Resize(ref sizeDelta, sizeDelta + change);
        }
    }

    /// <summary>Size of the rectangle in units of the canvas. Setting it keeps the anchors.</summary>
    public Vec2 Size
    {
        get
        {
            Refresh();
            return size;
        }
        set => SizeDelta = value - ParentRect.Size * (anchorMax - anchorMin);
    }

    /// <summary>The rectangle in its own coordinates, whose origin is the pivot.</summary>
    public Rect Rect
    {
        get
        {
            Vec2 now = Size;
            return new Rect(-pivot.X * now.X, -pivot.Y * now.Y, now.X, now.Y);
        }
    }

    public override Vec3 LocalPosition
    {
        get
        {
            Refresh();
            return base.LocalPosition;
        }
        set => Put(new Vec2(value.X, value.Y) - AnchorPoint(ParentRect), value.Z);
    }

    /// <summary>Returns a corner of the rectangle in world coordinates. Corner 0 is the lower left, the others follow clockwise.</summary>
    public Vec3 WorldCorner(int number)
    {
        Rect rect = Rect;
        return ToWorld(new Vec3(number is 0 or 1 ? rect.X : rect.MaxX, number is 0 or 3 ? rect.Y : rect.MaxY, 0));
    }

    /// <summary>Makes the rectangle fill its parent except for these margins, in units of the canvas.</summary>
    public void Fill(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        anchorMin = Vec2.Zero;
        anchorMax = Vec2.One;
        sizeDelta = new Vec2(-left - right, -bottom - top);
        anchored = new Vec2(left, bottom) + sizeDelta * pivot;
        Moved();
        Layouts.Resized(this);
    }

    /// <summary>Marks this rectangle and all below it as moved, because a layout will arrange them before they are read again.</summary>
    internal void Loosen() => Moved();

    internal override void OnChildrenChanged() => Layouts.ChildrenChanged(this);

    private protected override void OnLeaving() => Layouts.Leaving(this, size);

    private protected override void Prepare() => Layouts.Settle();

    private protected override void Lay()
    {
        Rect parent = ParentRect;
        size = parent.Size * (anchorMax - anchorMin) + sizeDelta;
        Vec2 at = AnchorPoint(parent) + anchored;
        LayAt(new Vec3(at.X, at.Y, depth));
    }

    /// <summary>Rectangle of the parent; a point if the parent has none.</summary>
    Rect ParentRect => (Parent as RectPlacement)?.Rect ?? default;

    Vec2 AnchorPoint(Rect parent) => parent.At(anchorMin + (anchorMax - anchorMin) * pivot);

    /// <summary>Sets the position of the rectangle. Does nothing if it is the same, since some callers set it in every frame.</summary>
    void Put(Vec2 anchored, float depth)
    {
        if (anchored == this.anchored && depth == this.depth) return;
        (this.anchored, this.depth) = (anchored, depth);
        Moved();
    }

    void Set(ref Vec2 field, Vec2 value)
    {
        if (field == value) return;
        field = value;
        Moved();
    }

    void Resize(ref Vec2 field, Vec2 value)
    {
        if (field == value) return;
        Set(ref field, value);
        Layouts.Resized(this);
    }
}
