using System;
using System.Collections;
using System.Linq;
using DravGame.Framework;
using DravNet;
using Engine.Content;
using Engine.Platform;
using Engine.Sounds;
using Kessbar;

namespace DravGame;

// Loads a match: the scene of the map, then the scene "Battle", whose lockstep manager runs the match.
public sealed partial class SceneLoader
{
    const string BattleScene = "Battle", BattleMusic = "event:/BGM/Battle_BGM";
    const int mapModeSurvival = 7, MapWithMusic = 10, NoBeginning = 10094;

    /// <summary>Seconds to pause between two steps of loading, so that the player sees the progress.</summary>
    [NotSaved] public float loadingInterval = 0.25f;

    /// <summary>True when the server waits for all players to load and wants reports of their progress.</summary>
    public static bool hasRecvStartLoading;

    /// <summary>Last routine that has loaded the scenes of a match, also after <see cref="CurrentBattleLoadingCoroutine"/> was cleared.</summary>
    Routine? loading;

    /// <summary>Last routine that has waited for the scenes of a match and set it up.</summary>
    Routine? entering;

    /// <summary>The routine that loads a battle; null when none is being loaded.</summary>
    public Routine? CurrentBattleLoadingCoroutine { get; set; }

    /// <summary>Loads a match. Does nothing during a battle.</summary>
    public void EnterBattle(BattleSetupInfo battleInfo)
    {
        if (GameStateRoot.Instance.CurrentState == GameStateRoot.BattleState) return;
        GameStateRoot.Instance.GotoState(GameStateRoot.BattleState);
        SettlementSystem.Instance.Reset();
        // The scene of the last match may still be there, where its result is announced. The new match has to load its own.
        if (BattleEngine.Current is { State: BattleEngine.EState.End }) LockstepManager.Instance = null;
        // The lobby or result to which the player was on the way no longer opens.
        LoadCompleteEvent = null;
        entering = ZolvUtils.SafeStartRoutine(Host, EnterBattleCoroutine(battleInfo), static failure =>
        {
            if (failure is not null) GiveUp(failure);
        });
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

        // The scene appears in the frame after its loading, unless that has failed.
        for (int patience = 3; LockstepManager.Instance.Live() is null;)
        {
            if (CurrentBattleLoadingCoroutine is null && patience-- == 0) throw new InvalidOperationException("The scene of the match was not loaded");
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

    /// <summary>Loads the battle scene. Both the server's message and the start of the match call this; the second call does nothing.</summary>
    /// <param name="data">The server's message that starts the loading; null without one.</param>
    public IEnumerator DoLoadScene(int mapId, start_battle_loading_toc? data)
    {
        if (CurrentBattleLoadingCoroutine is not null || LockstepManager.Instance.Live() is not null) yield break;
        CurrentBattleLoadingCoroutine = loading = ZolvUtils.SafeStartRoutine(Host, InternalLoadBattleScene(mapId, data), failure =>
        {
            if (failure is not null) MDebug.LogError(failure);
            CurrentBattleLoadingCoroutine = null;
        });
        while (CurrentBattleLoadingCoroutine is not null) yield return null;
    }

    IEnumerator InternalLoadBattleScene(int mapID, start_battle_loading_toc? data)
    {
        TableMap? map = TableMapScriptable.Get()?.GetData(mapID);
        // Otherwise the end of an earlier change of scene would close the loading panel.
        sceneLoadType = enSceneLoadType.Normal;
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

        // In survival, the match itself starts the music, which depends on the state of the shrinking circle.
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

    /// <summary>
    /// Stops the loading of a match, because the player goes to another place or the session has ended. The scenes of the match would otherwise appear there, or
    /// the match would ask for its server.
    /// </summary>
    internal void AbandonBattle()
    {
        if (loading is not { Done: false } && entering is not { Done: false }) return;
        loading?.Stop();
        entering?.Stop();
        hasRecvStartLoading = false;
        Lockstep.Instance.Close();
        // What has started an offline match would otherwise take the player's next match for its own.
        GameProcessManager.Instance.GetProcess<ProcessDebugLevel>()?.Exit();
        GameProcessManager.Instance.GetProcess<ProcessCreateBeginnerLevel>()?.Exit();
    }

    /// <summary>
    /// Returns to the lobby when a match cannot be loaded, for example because the data of a map or hero is damaged. From a match on a
    /// server, the player leaves by asking that server.
    /// </summary>
    static void GiveUp(Exception failure)
    {
        MDebug.LogError(failure);
        bool isOffline = Lockstep.Instance.IsOffline;
        Lockstep.Instance.Close();
        if (!isOffline) SettlementSystem.Instance.AskToLeave();
        else DravUIManager.Instance.SwitchToIntroScene(static () =>
            DravUIManager.Instance.OpenPopupPanelBase("", StringMgr.GetStrByID(eStringTypeEnum.UI, NoBeginning)));
    }

    /// <summary>Returns the seconds to pause between two steps of loading. Null (no pause) in survival and without a loading panel.</summary>
    object? Pause(TableMap? map) => DravUIManager.Instance.LoadingPanel.Live() is null || map?.MapMode == mapModeSurvival ? null : loadingInterval;

    static void UpdateLoading(int progress)
    {
        CallLoadingPanel("RefreshAppendFrame", progress);
        if (hasRecvStartLoading) NetManager.SendTeamLoadingProgress(progress);
    }

    /// <summary>Returns the players of a match in the form of the server's message. On a training range, that is only the player.</summary>
    static start_battle_loading_toc PlayersOf(BattleSetupInfo setup)
    {
        var start = new start_battle_loading_toc { map_id = setup.MapID, mode = (int)setup.Mode };
        bool isAlone = ProcessDebugLevel.IsRange(setup.MapID);
        var shown = setup.PlayerList.OfType<PlayerInfo>().Where(player => !isAlone || player.PlayerID == setup.MainPlayerID);
        start.players.AddRange(shown.Select(static player => new pb_loading_player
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
