namespace DravGame;

/// <summary>Leads the main camera of a battle.</summary>
public partial class CameraController : SceneComponent
{
    /// <summary>Looks for the scene's main camera anew.</summary>
    public static void UpdateMainCamera() { }
}
