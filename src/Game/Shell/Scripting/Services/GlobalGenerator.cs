namespace Kessbar;

/// <summary>Starts the services and scripts, once in each run.</summary>
public sealed class GlobalGenerator : SceneComponent
{
    public override void OnFirstFrame()
    {
        if (World.Find(AppFacade.ManagerObject) is not null) return;
        Object.KeptAcrossScenes = true;
        AppFacade.Instance.StartUp();
    }
}
