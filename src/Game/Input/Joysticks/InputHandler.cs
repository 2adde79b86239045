using Engine.Ui;

namespace DravGame;

/// <summary>Passes on where an element is pressed, held and let go.</summary>
public sealed class InputHandler : SceneComponent, IPointerDown, IDrag, IPointerUp
{
    public delegate void InputEvent(Vec2 pressPos, Vec2 currentPos);

    InputEvent? _downEvent, _upEvent, _dragEvent;
    Vec2 _pressPosition, _currentPosition;
    bool _inputOpen;

    public void RegistDownEvent(InputEvent handler) => _downEvent += handler;
    public void RegistUpEvent(InputEvent handler) => _upEvent += handler;

    /// <summary>Called in every frame of the press, whether the finger moves or not.</summary>
    public void RegistDragEvent(InputEvent handler) => _dragEvent += handler;

    public void OnPointerDown(PointerEvent e)
    {
        e.UseThreshold = false;
        _inputOpen = true;
        _pressPosition = e.PressPosition;
        _currentPosition = e.Position;
        _downEvent?.Invoke(_pressPosition, _currentPosition);
    }

    public void OnDrag(PointerEvent e) => _currentPosition = e.Position;

    public void OnPointerUp(PointerEvent e)
    {
        _inputOpen = false;
        _currentPosition = e.Position;
        _upEvent?.Invoke(_pressPosition, _currentPosition);
    }

    public override void OnFrame()
    {
        if (_inputOpen) _dragEvent?.Invoke(_pressPosition, _currentPosition);
    }
}
