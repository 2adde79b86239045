using DravGame.Framework;

namespace DravGame;

/// <summary>Stands in the first scene and makes what lives for the whole run. After a log-out it finds that in place.</summary>
public partial class StartEntrance : SceneComponent
{
    public override void OnFirstFrame()
    {
        if (MainLoop.GetInst() is null)
        {
            new SceneObject("MainLoop") { KeptAcrossScenes = true }.Add<MainLoop>();
            new SceneObject("GlobalGenerator") { KeptAcrossScenes = true }.Add<SceneLoader>();
            new SceneObject("MusicManager") { KeptAcrossScenes = true }.Add<MusicManager>();
        }
        GameStateRoot.Instance.GotoState(GameStateRoot.LoginState);
    }
}
