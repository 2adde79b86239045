using DravGame;

namespace Kessbar;

/// <summary>Starts the scripts, and restarts them after a log-out.</summary>
public sealed class GameManager : Manager
{
    /// <summary>True when the scripts have started at least once in this run.</summary>
    public static bool initialize { get; private set; }

    public void Init()
    {
        Object.KeptAcrossScenes = true;
        LuaManager? scripts = AppFacade.Instance.GetManager<LuaManager>("LuaManager");
        scripts?.InitStart();
        scripts?.DoFile("Logic/Game");
        Util.CallMethod("Game", "OnInitOK", []);
        initialize = true;
        if (!SDK.Instance.SpecialHaneleChannelHdMode()) GameSetting.Instance.ApplicationSettings();
        if (!ZolvUtils.IsMemoryEnough() || MainLoop.Instance is not { IsServerStop: false } loop) return;
        loop.IsInitialized = true;
        loop.ChangeProcState(E_ProcType.PROC_SDK);
    }

    public void OnPoolGetElement(object obj) => MDebug.Log("OnPoolGetElement--->>>" + obj);
    public void OnPoolPushElement(object obj) => MDebug.Log("OnPoolPushElement--->>>" + obj);

    public override void OnDestroyed() => AppFacade.Instance.GetManager<LuaManager>("LuaManager")?.Close();
}
