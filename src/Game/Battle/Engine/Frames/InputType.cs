namespace DravGame;

/// <summary>The phase of a touch on a joystick.</summary>
public enum InputType
{
    Empty = -1,
    Down = 0,
    Drag = 1,
    Up = 2,
}
