namespace DravGame;

/// <summary>All sticks and buttons with which a hero is played.</summary>
public sealed partial class JoystickFacade : SceneComponent
{
    public TriggerButtonWithLine? ActiveTriggerButton;
}
