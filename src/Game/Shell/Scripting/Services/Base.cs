namespace Kessbar;

/// <summary>Base of the services and panels of scripts, with access to all services.</summary>
public abstract class Base : SceneComponent
{
    public AppFacade facade => AppFacade.Instance;
    public LuaManager? LuaManager => facade.GetManager<LuaManager>("LuaManager");
    public ResourceManager? ResManager => LuaHelper.GetResManager();
    public NetworkManager? NetManager => LuaHelper.GetNetManager();
    public SoundManager? SoundManager => LuaHelper.GetSoundManager();
    public TimeManager? TimerManager => facade.GetManager<TimeManager>("TimeManager");
    public ThreadManager? ThreadManager => facade.GetManager<ThreadManager>("ThreadManager");
    public ObjectPoolManager? ObjPoolManager => facade.GetManager<ObjectPoolManager>("ObjectPoolManager");
}

public abstract class Manager : Base;

public abstract class View : Base
{
    public virtual void OnMessage(IMessage message) { }
}

/// <summary>A message from one part of the client to the views of another.</summary>
public interface IMessage
{
    string Name { get; }
    object? Body { get; }
}
