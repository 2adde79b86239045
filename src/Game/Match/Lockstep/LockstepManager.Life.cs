using System;
using System.Collections;
using System.Linq;
using DravGame.Skill;
using DravNet;
using Engine.Sounds;
using Pellmar;

namespace DravGame;

// Creates the match together with the battle scene, prepares its tables and object pools, and ends it.
public partial class LockstepManager
{
    const int PreloadedBarrelCues = 10, PreloadedCharacter = 10002, PreloadedActors = 5;

    public override void OnCreated()
    {
        Instance = this;
        MapDataPresentation.Instance.CreateRootNodes();
        battleEngine = CreateEngine();
        (accumFps, accumFpsNum) = (FrameRate, 1);
        CameraController.UpdateMainCamera();
        InitTables();
        MessageManager.RegistMessage(MessageLocal.GameLogout, OnGameLogout);
        MessageManager.RegistMessage(MessageLocal.TableHotUpdate, OnTableHotUpdate);
        MessageManager.RegistMessage(MessageLocal.BattleWillStart, OnBattleWillStart);
        MessageManager.RegistMessage(MessageLocal.BattleFinished, OnBattleFinished);
        MessageManager.RegistMessage(MessageLocal.RequestExitBattle, OnRequestExitBattle);
        BattleEvents.BattleCrowdVerify.Register(OnCrowdVerify);
    }

    public override void OnDestroyed()
    {
        try
        {
            MessageManager.UnRegistMessage(MessageLocal.GameLogout, OnGameLogout);
            MessageManager.UnRegistMessage(MessageLocal.TableHotUpdate, OnTableHotUpdate);
            MessageManager.UnRegistMessage(MessageLocal.BattleWillStart, OnBattleWillStart);
            MessageManager.UnRegistMessage(MessageLocal.BattleFinished, OnBattleFinished);
            MessageManager.UnRegistMessage(MessageLocal.RequestExitBattle, OnRequestExitBattle);
            BlockSmarter.ClearBlockSparseArray();
            // A source of frames that exists after the end of this match already belongs to the next match, and must stay open.
            bool isNextWaiting = battleEngine.State == BattleEngine.EState.End && Lockstep.Instance.Server is not null;
            if (!isNextWaiting) Lockstep.Instance.Close();
            if (BattleEngine.Current == battleEngine) BattleEngine.Destroy();
            if (!isNextWaiting) NetManager.UdpClose();
            Clock.Scale = 1;
            if (VoiceManager.Instance is { } voice && voice.IsVoiceEngineOk()) voice.QuitRoom();
        }
        catch (Exception failure)
        {
            MDebug.LogError(failure);
        }
        finally
        {
            if (Instance == this) Instance = null;
        }
    }

    protected virtual BattleEngine CreateEngine() => BattleEngine.Create();

    /// <summary>Evaluates the table rows of skills and buffs, and reads the constants for the pace of the match.</summary>
    public void InitTables()
    {
        GeniusMgr.Instance.LoadConfig();
        SkillRows.Reinit();
        LoadBalancing = GameConst.FramesAreSplit.IsOn;
        DelayPlay = GameConst.FramesAreEven.IsOn;
        AcceleratedPara = Math.Max(GameConst.CatchUpSteps.Whole, 1);
        AcceleratedMin = GameConst.CatchUpLeastFrames.Whole;
        AcceleratedMax = GameConst.CatchUpMostFrames.Whole;
    }

    /// <summary>Fills the object pools before the match starts, to keep its first seconds smooth.</summary>
    public IEnumerator Preload(BattleSetupInfo setupInfo)
    {
        foreach (int hero in setupInfo.PlayerList.OfType<PlayerInfo>().Select(static player => player.CharacterID).Distinct())
            if (HeroRows.FindFault(hero) is { } fault) MDebug.LogWarning(fault);
        foreach (string fault in MapScenes.FindFaults(setupInfo.MapID)) MDebug.LogWarning(fault);
        SkillSystem.PreloadScriptTypeInfos();
        int players = setupInfo.PlayerList.Length;
        CmtMgr.Preload(GameConst.CmtCommonReload, 0, players, 0);
        CmtMgr.Preload(GameConst.CmtLevelUp, 0, players, 0);
        CmtMgr.Preload(BarrelActor.CmtStartBomb, 0, PreloadedBarrelCues, 0);
        Character.Preload(PreloadedCharacter, PreloadedActors, 0);
        PopupText.PreLoad();
        yield return null;
    }

    public void SetupBattle(BattleSetupInfo info)
    {
        BlockSmarter.InitBlockSparseArray();
        logicInterval = info.FrameInterval / 1000f;
        // Forgets which place the player took in the last match, and that the player has left it early. The server's reply after a match forgets the latter,
        // too, but offline matches get no reply.
        (SettlementSystem.Instance.BattleIOFocusPlayerRank, SettlementSystem.Instance.Renege) = (0, false);
        battleEngine.SetupBattle(info, true);
        if (Lockstep.Instance.IsDebugMode)
        {
            logger = new BattleLogger();
            logger.Start(battleEngine);
        }
        if (VoiceManager.Instance is { } voice) JoinVoiceRoom(voice, info);
    }

    /// <summary>Ends the match without a result.</summary>
    public void EndBattleLogic() => battleEngine.Exit(true);

    /// <summary>Destroys the objects of the match that the result does not show, one group per rendered frame.</summary>
    public IEnumerator EarlyCleanUp()
    {
        if (FOWSystem.instance.Live() is { } fog) fog.ExploredColor = default;
        MapDataPresentation map = MapDataPresentation.Instance;
        foreach (SceneObject? root in new[] { map.RootHUD, map.RootCmt, map.RootPhysics, map.RootItem })
        {
            ZolvUtils.SafeDestroy(root);
            yield return null;
        }
    }

    /// <summary>Joins the voice chat room of the player's camp.</summary>
    static void JoinVoiceRoom(VoiceManager voice, BattleSetupInfo info)
    {
        voice.Reset();
        bool hasCamps = info.Mode is LevelMode.Team or LevelMode.OverThrowBattle or LevelMode.Rank or LevelMode.Survival;
        if (!voice.IsVoiceEngineOk() || !hasCamps || info.IsTrainLevel) return;
        if (info.PlayerList.ElementAtOrDefault(info.MyPlayerIndex) is { } me) voice.JoinTeamRoom($"{info.BattleID}_{me.Camp}");
    }

    void OnGameLogout(Message message) => battleEngine.Exit(true);

    void OnTableHotUpdate(Message message) => InitTables();

    void OnBattleWillStart(Message message)
    {
        MapDataPresentation map = MapDataPresentation.Instance;
        foreach (string part in new[] { GameConst.UIBattleMain, GameConst.UIGizmo, GameConst.ScreenEffect })
        {
            TemplateHelper.InstantiateAndReset(part, map.RootUI.Live()?.Placement);
        }
        if (map.RootHUD.Live() is { } hud) hud.Active = true;
    }

    /// <summary>Ends the match when the simulation reports its end, which happens in the middle of a logic frame.</summary>
    void OnBattleFinished(Message message)
    {
        Lockstep.Instance.Close();
        logger?.Close();
        // The time may run faster while the client catches up. No later frame of the match resets that, and the result must run at normal speed.
        Clock.Scale = 1;
        SoundPlayer.StopAll(fades: true);
        if (!message.GetParam<bool>(0)) SettlementSystem.Instance.CurrentBattleEngineSettle(battleEngine);
        Run(EarlyCleanUp());
    }

    void OnRequestExitBattle(Message message)
    {
        SettlementSystem.Instance.Renege = true;
        IsForceEnd = true;
        battleEngine.Exit(false);
    }

    void OnCrowdVerify(long playerId) => SettlementSystem.Instance.SendCrowdVerifyStats(battleEngine, playerId);
}
