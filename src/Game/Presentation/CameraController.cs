using DravGame.Framework;
using Engine.Visuals;

namespace DravGame;

/// <summary>Leads the main camera of a battle.</summary>
public partial class CameraController : SingletonBehaviour<CameraController>
{
    /// <summary>Seconds of the rise at the end of a match.</summary>
    public float OffsetAnimationDuration = 2;

    /// <summary>In degrees about the vertical axis: what is ahead on the screen is that way in the world.</summary>
    [NotSaved] public float CameraRotate;

    /// <summary>The camera of the battle, onto which everybody projects.</summary>
    public static CameraView? MainCamera => CameraView.Main;

    /// <summary>Looks for the scene's main camera anew.</summary>
    public static void UpdateMainCamera() { }

    /// <summary>Rises over the place where the match has ended.</summary>
    public void StartEndAnim() { }
}
