using Engine.Visuals;

namespace DravGame;

/// <summary>Leads the main camera of a battle.</summary>
public partial class CameraController : SceneComponent
{
    /// <summary>The camera of the battle, onto which everybody projects.</summary>
    public static CameraView? MainCamera => CameraView.Main;

    /// <summary>Looks for the scene's main camera anew.</summary>
    public static void UpdateMainCamera() { }
}
