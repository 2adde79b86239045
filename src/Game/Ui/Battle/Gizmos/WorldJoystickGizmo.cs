namespace DravGame;

/// <summary>Shows on the ground where a stick points.</summary>
public partial class WorldJoystickGizmo : SceneComponent
{
    public WorldJoystick? Joystick;
}
