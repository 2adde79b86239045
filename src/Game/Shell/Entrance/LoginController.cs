using Engine.Content;

namespace DravGame;

/// <summary>Opens and closes the entrance screen. A closed screen is not opened again but replaced by a new one.</summary>
public static class LoginController
{
    const string Splash = "Camera_Splash", Entrance = "Entrance", MemoryWarning = "MemoryCheckPanel";

    /// <summary>The entrance screen; null while it is not shown.</summary>
    public static UIEntrance? Screen => Find()?.Get<UIEntrance>();

    public static void OpenLoginUI(bool isShowProgressBar)
    {
        if (World.Find(Splash) is null && Store.Load<SceneObject>("Prefabs/Singleton/" + Splash) is { } template) SceneObject.Copy(template).Name = Splash;
        if (FindOrCreate()?.Get<UIEntrance>() is { } screen) screen.IsShowProgressBar = isShowProgressBar;
    }

    public static void MemoryCheck()
    {
        if (!ZolvUtils.IsMemoryEnough()) FindOrCreate()?.Placement.Find(MemoryWarning)?.Object.Get<UIMemoryCheck>()?.Warn();
    }

    public static void CloseLoginUI()
    {
        if (World.Find(Splash) is { } splash) splash.Active = false;
        if (Find() is { } entrance) entrance.Active = false;
    }

    static SceneObject? Find() => DravUIManager.Instance.GetPanel(Entrance) is { ActiveInScene: true } screen ? screen : null;
    static SceneObject? FindOrCreate() => Find() ?? DravUIManager.Instance.CreateLoginPanel(Entrance);
}
