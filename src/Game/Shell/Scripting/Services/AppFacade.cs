using System;
using System.Collections.Generic;
using DravGame;
using DravGame.Framework;

namespace Kessbar;

/// <summary>The services of the client that scripts and client reach by name, as components of one object, and the commands that scripts send.</summary>
public sealed class AppFacade : Singleton<AppFacade>
{
    public const string ManagerObject = "GameManager";

    readonly Dictionary<string, SceneComponent> managers = [];
    readonly Dictionary<string, Type> commands = [];

    /// <summary>Brings the services, the one that starts the scripts last.</summary>
    public void StartUp()
    {
        if (World.Find("GlobalGenerator") is { } generator)
        {
            generator.Add<SceneLoader>();
            generator.Add<UIQuitGame>();
            generator.Add<MenuKeys>();
            generator.Add<ScriptTrouble>();
        }
        RegisterCommand("DispatchMessage", typeof(DispatchMessageCommand));
        AddManager<LuaManager>("LuaManager");
        AddManager<PanelManager>("PanelManager");
        AddManager<MusicManager>("MusicManager");
        AddManager<TimeManager>("TimeManager");
        AddManager<NetworkManager>("NetworkManager");
        AddManager<ResourceManager>("ResourceManager");
        AddManager<ThreadManager>("ThreadManager");
        AddManager<ObjectPoolManager>("ObjectPoolManager");
        AddManager<Ombe.TimerMgr>(typeof(Ombe.TimerMgr).FullName!);
        AddManager<GameManager>("GameManager").Init();
    }

    /// <summary>A name that is known already keeps its service.</summary>
    public T AddManager<T>(string typeName) where T : SceneComponent, new()
    {
        if (GetManager<T>(typeName) is { } known) return known;
        SceneObject all = World.Find(ManagerObject) ?? new SceneObject(ManagerObject) { KeptAcrossScenes = true };
        T made = all.Add<T>();
        managers[typeName] = made;
        return made;
    }

    /// <summary>Nothing under a name that nobody has registered.</summary>
    public T? GetManager<T>(string typeName) where T : SceneComponent => managers.GetValueOrDefault(typeName).Live() as T;

    public void RemoveManager(string typeName)
    {
        if (managers.Remove(typeName, out SceneComponent? manager)) manager.Destroy();
    }

    /// <param name="commandType">A <see cref="Command"/>.</param>
    public void RegisterCommand(string commandName, Type commandType) => commands[commandName] = commandType;

    public bool HasCommand(string commandName) => commands.ContainsKey(commandName);
    public void RemoveCommand(string commandName) => commands.Remove(commandName);

    /// <summary>Nothing happens for a name that nobody has registered.</summary>
    public void SendMessageCommand(string message, object? body = null)
    {
        if (commands.TryGetValue(message, out Type? command)) ((Command)Activator.CreateInstance(command)!).Execute(body);
    }
}
