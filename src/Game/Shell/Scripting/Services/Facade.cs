using System;
using System.Collections.Generic;

namespace Kessbar;

/// <summary>Registry of services and commands by name. The services are components of one object.</summary>
public abstract class Facade
{
    public const string ManagerObject = "GameManager";

    readonly Dictionary<string, SceneComponent> managers = [];
    readonly Dictionary<string, Type> controller = [];

    public virtual void InitFramework() { }

    /// <param name="commandType">A class derived from <see cref="Command"/>.</param>
    public virtual void RegisterCommand(string commandName, Type commandType) => controller[commandName] = commandType;

    public virtual void RemoveCommand(string commandName) => controller.Remove(commandName);
    public virtual bool HasCommand(string commandName) => controller.ContainsKey(commandName);

    public void RegisterMultiCommand(Type commandType, params string[] names) => Array.ForEach(names, name => RegisterCommand(name, commandType));
    public void RemoveMultiCommand(params string[] names) => Array.ForEach(names, RemoveCommand);

    /// <summary>Runs a command. Does nothing for a name that is not registered.</summary>
    public void SendMessageCommand(string message, object? body = null)
    {
        if (controller.TryGetValue(message, out Type? command)) ((Command)Activator.CreateInstance(command)!).Execute(body);
    }

    /// <summary>Returns the service of that name, or creates it.</summary>
    public T AddManager<T>(string typeName) where T : SceneComponent, new()
    {
        if (GetManager<T>(typeName) is { } known) return known;
        SceneObject all = World.Find(ManagerObject) ?? new SceneObject(ManagerObject) { KeptAcrossScenes = true };
        T made = all.Add<T>();
        managers[typeName] = made;
        return made;
    }

    /// <summary>Returns a service; null for a name that is not registered.</summary>
    public T? GetManager<T>(string typeName) where T : SceneComponent => managers.GetValueOrDefault(typeName).Live() as T;

    public void RemoveManager(string typeName)
    {
        if (managers.Remove(typeName, out SceneComponent? manager)) manager.Destroy();
    }
}
