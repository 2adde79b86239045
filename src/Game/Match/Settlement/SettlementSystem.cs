using System.Collections.Generic;
using System.Linq;
using DravGame.Framework;
using Kessbar;

namespace DravGame;

/// <summary>
/// Shows the result of a match: collects the figures of all players, reports them to the server, and opens one panel after another.
/// Scripts read the data of their panels from here.
/// </summary>
public sealed partial class SettlementSystem : Singleton<SettlementSystem>
{
    /// <summary>Id of the map on which new players have their first lesson.</summary>
    const int NoviceMap = 10;

    const int LostLesson = 10604;

    /// <summary>Index of the medal for the best player in <see cref="DravBattlePlayer.ExpressMedal"/>.</summary>
    internal const int BestMedal = 0;

    readonly ExFsmState settleFsmState = new();

    /// <summary>The camp that has won; 0 for none.</summary>
    public int BattleResultWinCamp;

    /// <summary>Camps in the order of their places, the winner first; -1 where the camp is unknown.</summary>
    public List<int> CampRankList = [];

    /// <summary>Text with the mode, map, day and time of the match.</summary>
    public string BattleResultTimeStamp = "";

    /// <summary>Scores of a cargo or control match for the server: the player's camp, an ampersand, the other camp. Empty in other modes.</summary>
    public string BattleResultMapScore = "";

    /// <summary>Text that says why the winners have won.</summary>
    public string BattleResultReason = "";

    /// <summary>Experience that the server has granted for the match.</summary>
    public int BattleResultAddExp;

    /// <summary>Gold that the server has granted for the match.</summary>
    public int BattleResultAddGold;

    /// <summary>The player's place in a match of all against all.</summary>
    public int BattleIOFocusPlayerRank;

    /// <summary>Mode of the match, a <see cref="LevelMode"/>.</summary>
    public int m_LevelMode;

    /// <summary>True when the player left before the match was decided.</summary>
    public bool Renege;

    /// <summary>True when the match has brought the account to a new level.</summary>
    public bool PlayerLevelChange
    {
        get;
        set
        {
            field = value;
            if (!value) return;
            if (DravUIManager.Instance.IExistPanel("FinishRewardPanel")) Util.CallMethod("FinishRewardCtrl", "AddClickLevelUp", []);
            ProcLogin.Report("role_levelup");
        }
    }

    /// <summary>Talent points that the server has granted for the match.</summary>
    public int PlayerGeniusValue { get; set; }

    /// <summary>Type of the match, a <see cref="LevelType"/>.</summary>
    public int SettleType { get; set; }

    /// <summary>The player whose result is shown: the watched player, or else the player of this client.</summary>
    public SocketPlayer? SettlePlayer => LiveModule.Instance.LivePlayer ?? DravNetworkManager.Instance.MainSocketPlayer;

    /// <summary>True for offline matches: no server rewards them, so only the result is shown.</summary>
    internal static bool IsOffline => Lockstep.Instance.IsOffline;

    /// <summary>Length of the match in seconds.</summary>
    public int MatchSeconds { get; private set; }

    /// <summary>Day of a match opened from the history; empty for the match that has just ended.</summary>
    public string MatchDay { get; private set; } = "";

    /// <summary>True when a replay was left, or ended, before the match was decided.</summary>
    internal bool IsUndecided { get; private set; }

    /// <summary>True when the result was opened from the history, which stores fewer figures.</summary>
    internal bool IsOld => MatchDay != "";

    public void CurrentBattleEngineSettle(BattleEngine? engine)
    {
        if (engine is null)
        {
            MDebug.LogError("battle instance not exist.");
            return;
        }
        switch (engine.Type)
        {
            case LevelType.Normal: PerformSettleNormalType(engine); break;
            case LevelType.Teaching: PerformSettleTeachingType(engine); break;
            case LevelType.Replay: PerformSettleReplayType(engine); break;
            case LevelType.Watching: PerformSettleLiveType(engine); break;
        }
    }

    /// <summary>Collects the figures of the match. Returns false, and opens the lobby, when the player or the hero is missing.</summary>
    public bool PrepareSettle(BattleEngine engine)
    {
        InitSettleState();
        GameStateRoot.Instance.GotoState(GameStateRoot.SettleState);
        if (DravNetworkManager.Instance.MainSocketPlayer is null)
        {
            MDebug.LogError("结算失败，获取玩家数据失败");
            ReturnToIntro(false);
            return false;
        }
        if (engine.GetFocusedCharacter() is null || engine.MapScript is null)
        {
            MDebug.LogError("结算失败，获取玩家数据和地图数据失败");
            ReturnToIntro(false);
            return false;
        }
        SetAllSocketCharactersBattleStats(engine);
        (SettleType, m_LevelMode) = ((int)engine.Type, (int)engine.Mode);
        return true;
    }

    public void InitSettleState()
    {
        // Releases unused pooled objects now: the pools are not told when the scene destroys its objects.
        PoolManager.Instance.GCNow();
        settleFsmState.AddChildState(SettleStep.ResultAnimation, new SettleResultAnimState());
        settleFsmState.AddChildState(SettleStep.RankAnimation, new SettleRankAnimState());
        settleFsmState.AddChildState(SettleStep.Reward, new SettleRewardState());
        settleFsmState.AddChildState(SettleStep.BestPlayer, new SettleShowMVPState());
        settleFsmState.AddChildState(SettleStep.FinishPanel, new SettleFinishPanelState());
    }

    public void PerformSettleNormalType(BattleEngine engine)
    {
        if (!PrepareSettle(engine)) return;
        UIGuideManager.Instance.SetUIGuide((int)enUIGUIDE.MASK_NEWPLAYER_LEVEL, 0);
        SeeAs(engine, engine.GetFocusedCharacter()!);
        (PlayerLevelChange, PlayerGeniusValue) = (false, 0);
        if (IsOffline) ShowAlone();
        else Report(engine);
    }

    /// <summary>Shows the reward of a lesson, which is given only once and only for a finished lesson.</summary>
    public void PerformSettleTeachingType(BattleEngine engine)
    {
        PlayerLevelChange = false;
        // The player has left the lesson early, and is already on the way to the lobby.
        if (!engine.IsDecided) return;
        GameStateRoot.Instance.GotoState(GameStateRoot.SettleState);
        int lesson = GuideModule.LessonOf(engine.Info);
        bool isLearned = engine.MapScript?.GetLogicComponent<GameLogicTeaching>() is { IsFinished: true };
        if (!isLearned)
            DravUIManager.Instance.SwitchToIntroScene(static () =>
                DravUIManager.Instance.OpenPopupPanelBase("", StringMgr.GetStrByID(eStringTypeEnum.UI, LostLesson)));
        else if (GuideModule.Instance.IsTeachingFinish(lesson)) DravUIManager.Instance.SwitchToIntroScene();
        else if (engine.Info.MapID != NoviceMap) AwaitReward(lesson);
        else
        {
            SetReward(lesson);
            m_LevelMode = (int)LevelMode.Teaching;
            Util.CallMethod("FinishRewardCtrl", "NeedSetTapic", []);
            InitSettleState();
            settleFsmState.RemoveChildState(SettleStep.BestPlayer);
            settleFsmState.RemoveChildState(SettleStep.FinishPanel);
            Begin();
        }
    }

    internal void SetReward(int lesson)
    {
        replyDue = 0;
        (BattleResultAddExp, PlayerGeniusValue, BattleResultAddGold) = (0, 0, GuideModule.RewardOf(lesson));
    }

    public void PerformSettleReplayType(BattleEngine engine)
    {
        if (!PrepareSettle(engine)) return;
        SeeAs(engine, engine.GetFocusedCharacter()!);
        ShowAlone();
    }

    public void PerformSettleLiveType(BattleEngine engine)
    {
        SettleStep.HideHud();
        GameStateRoot.Instance.GotoState(GameStateRoot.SettleState);
        if (DravNetworkManager.Instance.BattleInfomation is null) ReturnToIntro(false);
        else SettleStep.LoadScene(static () =>
        {
            Util.CallMethod("FinishCtrl", "Awake", []);
            Util.CallMethod("FinishCtrl", "ShowLiveSettle", []);
        });
    }

    /// <summary>Shows the result from the side of the given hero, whose camp then counts as the player's own.</summary>
    static void SeeAs(BattleEngine engine, Character hero)
    {
        DravNetworkManager network = DravNetworkManager.Instance;
        network.MainSocketPlayer!.faction = hero.Camp;
        if (network.BattleInfomation is not { } battle) return;
        (battle.CharacterShowId, battle.CharacterMainCharIndex) = (hero.Info.SkinInfo?.ID ?? 0, hero.PlayerIndex);
        // In a survival match the number of players includes the phantoms (simulated players) who are left.
        battle.MaxPlayerCount = engine.MaxPlayerCount + (engine.MapScript.GetLogicComponent<GameLogicSurvivalCheat>()?.CurCheatCount ?? 0);
    }

    /// <summary>Shows the result of an offline match or replay.</summary>
    void ShowAlone()
    {
        NameBest();
        Begin();
    }

    /// <summary>
    /// Chooses the best player, in matches for which no server does that. Nobody when others play on, as after a defeat in survival or when the player has left
    /// early: the best are not known yet.
    /// </summary>
    internal static void NameBest()
    {
        if (Instance.IsUndecided || Instance.m_LevelMode == (int)LevelMode.Survival && Instance.BattleIOFocusPlayerRank != 1) return;
        if (DravNetworkManager.Instance.BattleInfomation?.BattleMemInfoList.MaxBy(WorthOf) is { } best && WorthOf(best) > 0)
            best.ExpressMedal[BestMedal] = true;
    }

    /// <summary>
    /// Forgets the result of the last match. A player who has left before its last step, for example through the match's menu, would otherwise see the
    /// remaining steps during the next match or its result.
    /// </summary>
    internal void Reset()
    {
        replyDue = 0;
        settleFsmState.LeaveState();
    }

    /// <summary>Goes straight to the table of results.</summary>
    internal void ShowResult() => settleFsmState.SwitchChildState(SettleStep.FinishPanel);

    /// <summary>Goes on to the next step of the result; called by the open panel when it is finished.</summary>
    public void SwitchNextState() => settleFsmState.SwitchChildState(settleFsmState.CurrentChildStateID() + 1);

    /// <summary>
    /// Updates the result once per rendered frame: called by the manager of the ended match, then by the result scene.
    /// </summary>
    public void Update()
    {
        AwaitReply();
        settleFsmState.Update();
    }

    /// <summary>Opens the table of results; called by the HUD when it has shown the winner itself.</summary>
    public void ShowFinishPanel()
    {
        SettleStep.HideHud();
        DravUIManager.Instance.SetLoadingPanelActive(false);
        if (m_LevelMode is (int)LevelMode.Team or (int)LevelMode.Rank) DravUIManager.Instance.OpenMVPPanel();
        else DravUIManager.Instance.OpenFinishPanel();
    }

    /// <summary>Does nothing; kept for scripts.</summary>
    public void DebugDump() { }

    void Begin()
    {
        replyDue = 0;
        settleFsmState.SwitchChildState(SettleStep.ResultAnimation);
    }
}
