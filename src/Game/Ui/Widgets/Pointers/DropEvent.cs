/*
 * Three pointer events share one path: each looks up the DragEvent on the object being dragged and
 * passes it to its own listeners.
 */
using Engine.Content;
using Engine.Ui;

namespace DravGame;

/// <summary>Reports when a dragged element enters its object, leaves it, or is dropped on it.</summary>
public sealed class DropEvent : SceneComponent, IDrop, IPointerEnter, IPointerExit
{
    public Listeners<DragEvent> onDrop = new(), onDropEnter = new(), onDropExit = new();

    public static DragEvent? GetAttachedDragEvent(PointerEvent data) => data.Dragged.Live()?.Get<DragEvent>();

    public void OnDrop(PointerEvent e) => CallWithDragged(onDrop, e);
    public void OnPointerEnter(PointerEvent e) => CallWithDragged(onDropEnter, e);
    public void OnPointerExit(PointerEvent e) => CallWithDragged(onDropExit, e);

    static void CallWithDragged(Listeners<DragEvent> told, PointerEvent e)
    {
        // Without a dragged object, or without a DragEvent on it, the lookup gives null and no
        // listener is called.
        if (GetAttachedDragEvent(e) is { } dragged) told.Call(dragged);
    }
}
