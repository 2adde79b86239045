using System.Collections;
using DravGame.Framework;
using Engine.Content;

namespace DravGame;

/// <summary>Leads the client from scene to scene.</summary>
public partial class SceneLoader : SceneComponent
{
    public delegate void LoadCompletedDelegate();

    static SceneLoader() => StaticState.OnReset(static () => Instance = null);

    public static SceneLoader? Instance { get; private set; }

    /// <summary>Nothing while no battle is being loaded.</summary>
    public Routine? CurrentBattleLoadingCoroutine { get; set; }

    public override void OnCreated() => Instance = this;

    public void LoadSceneTransitLoading(LoadCompletedDelegate finishDelegate, string sceneName) { }

    /// <summary>Does nothing during a battle.</summary>
    public void EnterBattle(BattleSetupInfo battleInfo)
    {
        if (GameStateRoot.Instance.CurrentState == GameStateRoot.BattleState) return;
        GameStateRoot.Instance.GotoState(GameStateRoot.BattleState);
        Run(EnterBattleCoroutine(battleInfo));
    }

    IEnumerator EnterBattleCoroutine(BattleSetupInfo setupInfo)
    {
        DravNetworkManager.Instance.LevelID = setupInfo.MapID;
        if (LockstepManager.Instance.Live() is null) RequestBattleScenes(setupInfo.MapID);
        while (LockstepManager.Instance.Live() is null) yield return null;
        LockstepManager manager = LockstepManager.Instance!;
        if (LockstepManager.GetBattleEngine() is not { State: BattleEngine.EState.Stop }) yield break;
        yield return Run(manager.Preload(setupInfo));
        manager.SetupBattle(setupInfo);
    }

    static void RequestBattleScenes(int mapId)
    {
        string? map = TableMapScriptable.Get()?.GetData(mapId)?.LogicScene;
        if (!string.IsNullOrEmpty(map)) SceneChange.Request(map);
        SceneChange.Request("Battle", add: !string.IsNullOrEmpty(map));
    }
}
