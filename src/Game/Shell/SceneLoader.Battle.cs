using System;
using System.Collections;
using System.Linq;
using DravNet;
using Engine.Content;
using Engine.Platform;
using Engine.Sounds;
using Kessbar;

namespace DravGame;

// The way into a match: the map's scene, then the scene "Battle", whose lockstep manager runs the match.
public sealed partial class SceneLoader
{
    const string BattleScene = "Battle", BattleMusic = "event:/BGM/Battle_BGM";
    const int mapModeSurvival = 7, MapWithMusic = 10, NoBeginning = 10094;

    /// <summary>Seconds in which a panel can be seen to move on.</summary>
    [NotSaved] public float loadingInterval = 0.25f;

    /// <summary>The server waits for all players, and wants to hear how far this one is.</summary>
    public static bool hasRecvStartLoading;

    /// <summary>Null while no battle is being loaded.</summary>
    public Routine? CurrentBattleLoadingCoroutine { get; set; }

    /// <summary>Does nothing during a battle.</summary>
    public void EnterBattle(BattleSetupInfo battleInfo)
    {
        if (GameStateRoot.Instance.CurrentState == GameStateRoot.BattleState) return;
        GameStateRoot.Instance.GotoState(GameStateRoot.BattleState);
        ZolvUtils.SafeStartRoutine(Host, EnterBattleCoroutine(battleInfo), static failure =>
        {
            if (failure is not null) GiveUp(failure);
        });
    }

    /// <summary>The data of a map or a hero can be damaged. The way out leads to the lobby; from a server's match, by way of its answer.</summary>
    static void GiveUp(Exception failure)
    {
        MDebug.LogError(failure);
        bool isOffline = Lockstep.Instance.IsOffline;
        Lockstep.Instance.Close();
        if (!isOffline) SettlementSystem.Instance.AskToLeave();
        else DravUIManager.Instance.SwitchToIntroScene(static () =>
            DravUIManager.Instance.OpenPopupPanelBase("", StringMgr.GetStrByID(eStringTypeEnum.UI, NoBeginning)));
    }

    /// <summary>Server and match both ask for it: the second finds it under way.</summary>
    /// <param name="data">The server's message, if it has sent one.</param>
    public IEnumerator DoLoadScene(int mapId, start_battle_loading_toc? data)
    {
        if (CurrentBattleLoadingCoroutine is not null || LockstepManager.Instance.Live() is not null) yield break;
        CurrentBattleLoadingCoroutine = ZolvUtils.SafeStartRoutine(Host, InternalLoadBattleScene(mapId, data), failure =>
        {
            if (failure is not null) MDebug.LogError(failure);
            CurrentBattleLoadingCoroutine = null;
        });
        while (CurrentBattleLoadingCoroutine is not null) yield return null;
    }

    IEnumerator EnterBattleCoroutine(BattleSetupInfo setupInfo)
    {
        DravUIManager.Instance.ReleaseSelf(LoadingPanel);
        DravNetworkManager network = DravNetworkManager.Instance;
        network.LevelID = setupInfo.MapID;
        if (LockstepManager.Instance.Live() is null)
        {
            DravUIManager.Instance.SetLoadingPanelActive(true);
            if (!hasRecvStartLoading) CallLoadingPanel("ShowPlayers", PlayersOf(setupInfo));
            yield return Host.Run(DoLoadScene(setupInfo.MapID, null));
            CallLoadingPanel("RefreshPanel", 100);
        }
        else if (Lockstep.Instance.IsShowProgress) DravUIManager.Instance.SetLoadingPanelActive(true);

        // The scene comes with the frame after its loading, unless that has failed.
        for (int patience = 3; LockstepManager.Instance.Live() is null;)
        {
            if (CurrentBattleLoadingCoroutine is null && patience-- == 0) throw new InvalidOperationException("The scene of the match has not come");
            yield return null;
        }
        LockstepManager manager = LockstepManager.Instance!;
        if (BattleEngine.Current is not { State: BattleEngine.EState.Stop }) yield break;
        yield return Host.Run(manager.Preload(setupInfo));
        if (setupInfo.MapID != MapWithMusic) LuaHelper.GetMusicManager()?.DisableVoice();
        manager.SetupBattle(setupInfo);
        if (DravUIManager.Instance.LoadingPanel.Live() is null) yield break;
        CallLoadingPanel("RefreshPanel", 60);
        MapDataPresentation.Instance.SetArtResourceVisible(false);
    }

    IEnumerator InternalLoadBattleScene(int mapID, start_battle_loading_toc? data)
    {
        TableMap? map = TableMapScriptable.Get()?.GetData(mapID);
        LuaHelper.GetMusicManager()?.PlayMusic(LoadingMusic, true);
        SceneChange.Request(LoadingScene);
        UpdateLoading(10);
        yield return Pause(map);

        ResetPool();
        ChoosePreloads(map);
        bool hasScene = !string.IsNullOrEmpty(map?.LogicScene);
        if (hasScene)
        {
            SceneChange.Request(CheckSceneBundleLoad(map!.LogicScene));
            UpdateLoading(35);
            yield return Pause(map);
        }
        SceneChange.Request(CheckSceneBundleLoad(BattleScene), add: true);
        UpdateLoading(55);
        yield return Pause(map);

        // In survival the match itself begins the music, by how the circle stands.
        if (!string.IsNullOrEmpty(map?.BGM)) LuaHelper.GetMusicManager()?.PlayMusic(map.BGM, true);
        else if (map?.MapMode != mapModeSurvival) LuaHelper.GetMusicManager()?.PlayMusic(BattleMusic, true);
        if (!string.IsNullOrEmpty(map?.sceneSound)) SoundPlayer.Once(map.sceneSound);
        if (data is not null)
        {
            PreLoadPlayers(data);
            UpdateLoading(85);
            yield return Pause(map);
        }
        sceneLoadType = enSceneLoadType.Battle;
        isLoadComplete = true;
        UpdateLoading(100);
        hasRecvStartLoading = false;
        yield return Pause(map);
    }

    /// <summary>Without a panel nobody has to see the progress, and whoever winds a record back wants to be there.</summary>
    object? Pause(TableMap? map) =>
        DravUIManager.Instance.LoadingPanel.Live() is null || map?.MapMode == mapModeSurvival
            || Lockstep.Instance.Server is LockstepReplayServer ? null : loadingInterval;

    static void UpdateLoading(int progress)
    {
        CallLoadingPanel("RefreshAppendFrame", progress);
        if (hasRecvStartLoading) NetManager.SendTeamLoadingProgress(progress);
    }

    /// <summary>The players in the form in which a server tells them.</summary>
    static start_battle_loading_toc PlayersOf(BattleSetupInfo setup)
    {
        var start = new start_battle_loading_toc { map_id = setup.MapID, mode = (int)setup.Mode };
        start.players.AddRange(setup.PlayerList.OfType<PlayerInfo>().Select(static player => new pb_loading_player
        { player_id = player.PlayerID, name = player.PlayerName, camp = player.Camp, character_id = player.CharacterID, character_skin_id = player.skinID }));
        return start;
    }

    static void PreLoadPlayers(start_battle_loading_toc data)
    {
        foreach (pb_loading_player player in data.players) Character.Preload(player.character_id, 1, player.character_skin_id);
    }

    static void ChoosePreloads(TableMap? map)
    {
        PoolManager.PreLoadCharacterActor = IsPreloaded("preload_character_actor", map?.PreloadCharacter);
        PoolManager.PreLoadCharacterSkill = IsPreloaded("preload_character_skill", map?.PreloadSkill);
        PoolManager.PreLoadItem = IsPreloaded("preload_item", map?.PreloadItem);
        PoolManager.PreLoadSceneObj = IsPreloaded("preload_sceneobj", map?.PreloadMap);
        PoolManager.PreLoadCeremony = IsPreloaded("preload_ceremony", map?.Preloadceremony);
    }

    static bool IsPreloaded(string preference, bool? ofMap) =>
        PoolManager.PreLoadBaseDebug ? Preferences.GetInt(preference) != 0 : ofMap == true;
}
