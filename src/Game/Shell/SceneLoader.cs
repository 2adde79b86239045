using System;
using System.Collections;
using DravGame.Framework;
using Engine.Content;
using Kessbar;

namespace DravGame;

/// <summary>
/// Changes the scene, always by way of the scene "Loading", which frees the memory of the previous scene. Meanwhile a panel covers the screen and shows the
/// progress.
/// </summary>
public sealed partial class SceneLoader : SceneComponent
{
    public delegate void LoadCompletedDelegate();

    public enum enSceneLoadType
    {
        /// <summary>No scene is being loaded.</summary>
        Normal,

        NonBattle,
        Battle,
    }

    const string SceneFile = ".scene", LoadingScene = "Loading", LoadingPanel = "LoadingPanel", LobbyScene = "Intro", LoadingMusic = "event:/BGM/audio_Loading";

    /// <summary>Seconds for which the loading panel stays after the match has started.</summary>
    const float LaterHide = 0.3f;

    bool isLoadComplete;
    enSceneLoadType sceneLoadType;

    static SceneLoader() => StaticState.OnReset(static () => (Instance, hasRecvStartLoading) = (null, false));

    public static SceneLoader? Instance { get; private set; }

    /// <summary>Called once, after the next change of scene that does not lead to a battle.</summary>
    public event LoadCompletedDelegate? LoadCompleteEvent;

    public override void OnCreated() => Instance = this;
    public override void OnEnabled() => SceneChange.Loaded += OnSceneLoaded;
    public override void OnDisabled() => SceneChange.Loaded -= OnSceneLoaded;

    /// <param name="finishDelegate">Called when the scene is loaded. Replaces an earlier callback that is still waiting.</param>
    /// <param name="sceneName">Name of the scene; empty to stay in "Loading".</param>
    public void LoadSceneTransitLoading(LoadCompletedDelegate finishDelegate, string sceneName)
    {
        // A player without an account gets to the lobby only through the entrance screen.
        if (sceneName == LobbyScene && DravNetworkManager.Instance.MainSocketPlayer is { IsGuest: true })
        {
            MainLoop.Instance?.ChangeProcState(E_ProcType.PROC_LOGOUT);
            return;
        }
        AbandonBattle();
        DravUIManager.Instance.SetLoadingPanelActive(true);
        LuaHelper.GetMusicManager()?.PlayMusic(LoadingMusic, true);
        CallLoadingPanel("LoadingScene");
        ShowProgress(0, 20);
        SceneChange.Request(LoadingScene);
        ShowProgress(40, 60);
        DravUIManager.Instance.ReleaseSelf(LoadingPanel);
        ResetPool();
        isLoadComplete = false;
        sceneLoadType = enSceneLoadType.NonBattle;
        LoadCompleteEvent = finishDelegate;
        if (sceneName == "") return;
        SceneChange.Request(CheckSceneBundleLoad(sceneName));
        ShowProgress(60, 100);
    }

    public override void OnLateFrame()
    {
        if (isLoadComplete) FinishLoading();
        if (sceneLoadType == enSceneLoadType.Battle && BattleEngine.Current is { } engine) AwaitMatch(engine);
    }

    /// <summary>Opens the bundle that contains the scene, if an update has brought one.</summary>
    /// <returns>The name of the scene, unchanged.</returns>
    public static string CheckSceneBundleLoad(string sceneName)
    {
        if (AssetDataManager.Instance.GetAssetData(sceneName + SceneFile) is not null) RM.Instance.GetResource(sceneName + SceneFile);
        return sceneName;
    }

    public static void ResetPool() => PoolManager.Instance.Clear(true);

    void FinishLoading()
    {
        if (LoadCompleteEvent is { } finished)
        {
            isLoadComplete = false;
            LoadCompleteEvent = null;
            finished();
        }
        if (sceneLoadType != enSceneLoadType.NonBattle) return;
        sceneLoadType = enSceneLoadType.Normal;
        DravUIManager.Instance.SetLoadingPanelActive(false);
    }

    /// <summary>Closes the loading panel when the match is running.</summary>
    void AwaitMatch(BattleEngine engine)
    {
        if (LockstepManager.GetLockstepState() < LockstepState.Normal)
        {
            if (engine.State != BattleEngine.EState.End) return;
            sceneLoadType = enSceneLoadType.Normal;
            DravUIManager.Instance.SetLoadingPanelActive(false);
        }
        else if (engine.State == BattleEngine.EState.Running)
        {
            CallLoadingPanel("RefreshPanel", 100);
            sceneLoadType = enSceneLoadType.Normal;
            MapDataPresentation.Instance.SetArtResourceVisible(true);
            SettleMemory();
            Host.Run(LaterShowLoadingPanel());
        }
    }

    /// <summary>Moves the loaded objects to the garbage collector's oldest generation, so that it does not have to move them during the match.</summary>
    static void SettleMemory()
    {
        for (int i = 0; i < GC.MaxGeneration; i++) GC.Collect(GC.MaxGeneration - 1);
    }

    static IEnumerator LaterShowLoadingPanel()
    {
        yield return LaterHide;
        DravUIManager.Instance.SetLoadingPanelActive(false);
    }

    void OnSceneLoaded(string scene)
    {
        PoolManager.Instance.ForgetLost();
        if (scene == LoadingScene)
        {
            PoolManager.Instance.GCNow();
            Util.ClearMemory();
        }
        isLoadComplete = true;
    }

    /// <summary>Component that runs the routines of loading; it must survive changes of scene.</summary>
    SceneComponent Host => MainLoop.Instance ?? (SceneComponent)this;

    static void CallLoadingPanel(string function, params object?[] args) => Util.CallMethod("LoadingCtrl", function, args);

    /// <summary>Shows a random progress within a range, since a change of scene is too quick to be measured.</summary>
    static void ShowProgress(int from, int to) => CallLoadingPanel("UpdateScenePregress", Chance.Range(from, to) / 100f);
}
