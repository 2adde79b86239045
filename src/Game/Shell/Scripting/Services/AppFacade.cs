using DravGame;
using DravGame.Framework;

namespace Kessbar;

/// <summary>Registry of the client's own services and commands.</summary>
public sealed class AppFacade : Facade
{
    const string Start = "StartUp";

    static AppFacade? instance;

    static AppFacade() => StaticState.OnReset(static () => instance = null);

    AppFacade() => InitFramework();

    public static AppFacade Instance => instance ??= new AppFacade();

    public override void InitFramework()
    {
        base.InitFramework();
        RegisterCommand(Start, typeof(StartUpCommand));
    }

    /// <summary>Starts the services. Only the first call in a run has an effect.</summary>
    public void StartUp()
    {
        SendMessageCommand(Start);
        RemoveMultiCommand(Start);
    }
}

/// <summary>Creates the services. The one that starts the scripts comes last, since scripts use the others.</summary>
public sealed class StartUpCommand : Command
{
    public override void Execute(object? body)
    {
        if (!Util.CheckEnvironment()) return;
        if (World.Find("GlobalGenerator") is { } generator)
        {
            generator.Add<AppView>();
            generator.Add<SceneLoader>();
            generator.Add<UIQuitGame>();
            generator.Add<MenuKeys>();
            generator.Add<ScriptTrouble>();
        }
        AppFacade facade = AppFacade.Instance;
        facade.RegisterCommand("DispatchMessage", typeof(DispatchMessageCommand));
        facade.AddManager<LuaManager>("LuaManager");
        facade.AddManager<PanelManager>("PanelManager");
        facade.AddManager<MusicManager>("MusicManager");
        facade.AddManager<TimeManager>("TimeManager");
        facade.AddManager<NetworkManager>("NetworkManager");
        facade.AddManager<ResourceManager>("ResourceManager");
        facade.AddManager<ThreadManager>("ThreadManager");
        facade.AddManager<ObjectPoolManager>("ObjectPoolManager");
        facade.AddManager<Ombe.TimerMgr>(typeof(Ombe.TimerMgr).FullName!);
        facade.AddManager<GameManager>("GameManager").Init();
    }
}

/// <summary>View of the whole application, which receives messages as the views of panels do.</summary>
public sealed class AppView : View;

/// <summary>Component that starts the services from a scene.</summary>
public sealed class Main : SceneComponent
{
    public override void OnFirstFrame() => AppFacade.Instance.StartUp();
}
