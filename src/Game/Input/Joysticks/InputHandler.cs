using Engine.Ui;

namespace DravGame;

/// <summary>Reports presses, drags and releases on an element of the interface to registered handlers.</summary>
public sealed class InputHandler : SceneComponent, IPointerDown, IDrag, IPointerUp
{
    public delegate void InputEvent(Vec2 pressPos, Vec2 currentPos);

    InputEvent? downEvent, upEvent, dragEvent;
    Vec2 pressPosition, currentPosition;
    bool inputOpen;

    public void RegistDownEvent(InputEvent handler) => downEvent += handler;
    public void RegistUpEvent(InputEvent handler) => upEvent += handler;

    /// <summary>Registers a handler that is called in every frame of a press on the element, whether the finger moves or not.</summary>
    public void RegistDragEvent(InputEvent handler) => dragEvent += handler;

    public void OnPointerDown(PointerEvent e)
    {
        e.UseThreshold = false;
        inputOpen = true;
        pressPosition = e.PressPosition;
        currentPosition = e.Position;
        downEvent?.Invoke(pressPosition, currentPosition);
    }

    public void OnDrag(PointerEvent e) => currentPosition = e.Position;

    public void OnPointerUp(PointerEvent e)
    {
        inputOpen = false;
        currentPosition = e.Position;
        upEvent?.Invoke(pressPosition, currentPosition);
    }

    public override void OnDisabled() => inputOpen = false;

    public override void OnFrame()
    {
        if (inputOpen) dragEvent?.Invoke(pressPosition, currentPosition);
    }
}
