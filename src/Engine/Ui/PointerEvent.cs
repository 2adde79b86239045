using Engine.Visuals;

namespace Engine.Ui;

/// <summary>
/// One press from its beginning to its end: one object, changed in place and readable afterwards. Positions are
/// pixels of the window from the lower left.
/// </summary>
public sealed class PointerEvent
{
    /// <summary>The finger; 0 is the mouse too.</summary>
    public int Id;

    public bool IsMouse;

    public Vec2 PressPosition, Position;

    /// <summary>Movement since the last frame.</summary>
    public Vec2 Delta;

    /// <summary>Movement of the mouse wheel.</summary>
    public float Scroll;

    /// <summary>The one whose canvas was pressed; null where the canvas lies over all cameras.</summary>
    public CameraView? Camera;

    /// <summary>The object that received the press.</summary>
    public SceneObject? Pressed;

    /// <summary>The object that is dragged.</summary>
    public SceneObject? Dragged;

    /// <summary>The topmost element under the pointer now.</summary>
    public SceneObject? Under;

    /// <summary>Switched off in answer to the press, dragging begins with the first movement.</summary>
    public bool UseThreshold = true;

    /// <summary>Its drag has begun and not ended.</summary>
    public bool IsDragging;
}

// A component that bears one of these hears of that kind of event on its object, and of those below that do not
// handle it themselves.
public interface IPointerEnter { void OnPointerEnter(PointerEvent e); }
public interface IPointerExit { void OnPointerExit(PointerEvent e); }
public interface IPointerDown { void OnPointerDown(PointerEvent e); }
public interface IPointerUp { void OnPointerUp(PointerEvent e); }
public interface IPointerClick { void OnPointerClick(PointerEvent e); }

/// <summary>Sent with the press to whatever could be dragged.</summary>
public interface IPotentialDrag { void OnPotentialDrag(PointerEvent e); }
public interface IBeginDrag { void OnBeginDrag(PointerEvent e); }
public interface IDrag { void OnDrag(PointerEvent e); }
public interface IEndDrag { void OnEndDrag(PointerEvent e); }

/// <summary>Something dragged was let go over it.</summary>
public interface IDrop { void OnDrop(PointerEvent e); }
public interface IScroll { void OnScroll(PointerEvent e); }
public interface ISelect { void OnSelect(); }
public interface IDeselect { void OnDeselect(); }

/// <summary>Once a frame while it is selected.</summary>
public interface IUpdateSelected { void OnUpdateSelected(); }
