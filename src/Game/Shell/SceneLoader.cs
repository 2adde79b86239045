using System;
using System.Collections;
using DravGame.Framework;
using Engine.Content;
using Kessbar;

namespace DravGame;

/// <summary>
/// Leads the client from scene to scene, always by way of the scene "Loading", which frees what the last one held. A panel
/// covers the screen meanwhile and is told the progress.
/// </summary>
public sealed partial class SceneLoader : SceneComponent
{
    public delegate void LoadCompletedDelegate();

    public enum enSceneLoadType
    {
        /// <summary>Nothing is being loaded.</summary>
        Normal,

        NonBattle,
        Battle,
    }

    const string SceneFile = ".scene", LoadingScene = "Loading", LoadingPanel = "LoadingPanel", LobbyScene = "Intro", LoadingMusic = "event:/BGM/audio_Loading";

    /// <summary>Seconds that the panel stays once the match runs.</summary>
    const float LaterHide = 0.3f;

    bool isLoadComplete;
    enSceneLoadType sceneLoadType;

    static SceneLoader() => StaticState.OnReset(static () => (Instance, hasRecvStartLoading) = (null, false));

    public static SceneLoader? Instance { get; private set; }

    /// <summary>Called once, after the next change that is not to a battle.</summary>
    public event LoadCompletedDelegate? LoadCompleteEvent;

    public override void OnCreated() => Instance = this;
    public override void OnEnabled() => SceneChange.Loaded += OnSceneLoaded;
    public override void OnDisabled() => SceneChange.Loaded -= OnSceneLoaded;

    /// <param name="finishDelegate">Takes the place of earlier ones that still wait.</param>
    /// <param name="sceneName">Empty to stay in "Loading".</param>
    public void LoadSceneTransitLoading(LoadCompletedDelegate finishDelegate, string sceneName)
    {
        // A guest comes to the lobby through the entrance.
        if (sceneName == LobbyScene && DravNetworkManager.Instance.MainSocketPlayer is { IsGuest: true })
        {
            MainLoop.Instance?.ChangeProcState(E_ProcType.PROC_LOGOUT);
            return;
        }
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

    /// <summary>An update may have brought the scene in a bundle, which must be open by then.</summary>
    /// <returns>The same name.</returns>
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

    /// <summary>Closes the loading panel when there is something to play.</summary>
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

    /// <summary>What has been loaded stays for the whole match: else the collector would carry it on twice in the middle of play.</summary>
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

    /// <summary>What runs here goes on from scene to scene.</summary>
    SceneComponent Host => MainLoop.Instance ?? (SceneComponent)this;

    static void CallLoadingPanel(string function, params object?[] args) => Util.CallMethod("LoadingCtrl", function, args);

    /// <summary>A change is too quick to be measured: the panel shows something between these.</summary>
    static void ShowProgress(int from, int to) => CallLoadingPanel("UpdateScenePregress", Chance.Range(from, to) / 100f);
}
