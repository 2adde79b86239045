namespace DravGame;

/// <summary>The HUD of a match.</summary>
public sealed partial class MainUI : SceneComponent
{
    public JoystickFacade? Joysticks { get; set; }

    /// <summary>Holds the arcs that point at whoever hurts the player.</summary>
    public SceneObject? RootHitIndicate;
}
