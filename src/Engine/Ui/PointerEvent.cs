using Engine.Visuals;

namespace Engine.Ui;

/// <summary>
/// One press of a finger or mouse button. The object is updated until the press ends, and can still be read afterwards. Positions
/// are in pixels from the lower left corner of the window.
/// </summary>
public sealed class PointerEvent
{
    /// <summary>Number of the finger; the mouse has 0, too.</summary>
    public int Id;

    public bool IsMouse;

    public Vec2 PressPosition, Position;

    /// <summary>Movement of the pointer since the last frame, in pixels.</summary>
    public Vec2 Delta;

    /// <summary>Notches by which the mouse wheel was turned in this frame; positive away from the user.</summary>
    public float Scroll;

    /// <summary>The camera through which the pressed canvas is seen; null for a canvas that is drawn on top of what all cameras show.</summary>
    public CameraView? Camera;

    /// <summary>The object that received the press.</summary>
    public SceneObject? Pressed;

    /// <summary>The object that is dragged.</summary>
    public SceneObject? Dragged;

    /// <summary>The topmost element under the pointer now.</summary>
    public SceneObject? Under;

    /// <summary>Whether a drag begins only after <see cref="Pointers.DragThreshold"/>. A handler of the press can set it to false.</summary>
    public bool UseThreshold = true;

    /// <summary>
    /// Factors on the pointer's movement to the right and upward when it is compared with <see cref="Pointers.DragThreshold"/>. A list that can only move
    /// upward and downward sets 0 and 1, so that its buttons are still clicked if the pointer moves sideways.
    /// </summary>
    public Vec2 DragDirections = Vec2.One;

    /// <summary>True from the start of a drag to its end.</summary>
    public bool IsDragging;
}

// The interfaces for pointer events, such as IPointerDown. A component that implements one receives this kind of event on its object, and on child
// objects that do not handle it themselves.
public interface IPointerEnter { void OnPointerEnter(PointerEvent e); }
public interface IPointerExit { void OnPointerExit(PointerEvent e); }
public interface IPointerDown { void OnPointerDown(PointerEvent e); }
public interface IPointerUp { void OnPointerUp(PointerEvent e); }
public interface IPointerClick { void OnPointerClick(PointerEvent e); }

/// <summary>Called at a press, on the element that could be dragged.</summary>
public interface IPotentialDrag { void OnPotentialDrag(PointerEvent e); }
public interface IBeginDrag { void OnBeginDrag(PointerEvent e); }
public interface IDrag { void OnDrag(PointerEvent e); }
public interface IEndDrag { void OnEndDrag(PointerEvent e); }

/// <summary>Called when a dragged element was released over this one.</summary>
public interface IDrop { void OnDrop(PointerEvent e); }
public interface IScroll { void OnScroll(PointerEvent e); }
public interface ISelect { void OnSelect(); }
public interface IDeselect { void OnDeselect(); }

/// <summary>Called in every frame while the element is selected.</summary>
public interface IUpdateSelected { void OnUpdateSelected(); }
