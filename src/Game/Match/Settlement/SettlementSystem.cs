using System.Collections.Generic;
using System.Linq;
using DravGame.Framework;
using Kessbar;

namespace DravGame;

/// <summary>
/// Turns the end of a match into its result: notes what every player did, reports it to the server, and leads the player
/// from panel to panel. Scripts read from here what they show.
/// </summary>
public sealed partial class SettlementSystem : Singleton<SettlementSystem>
{
    /// <summary>The map on which new players learn.</summary>
    const int NoviceMap = 10;

    const int LostLesson = 10604;

    /// <summary>The first medal.</summary>
    internal const int BestMedal = 0;

    readonly ExFsmState settleFsmState = new();

    /// <summary>0 when nobody has won.</summary>
    public int BattleResultWinCamp;

    /// <summary>The camps from the first to the last; -1 where that is unknown.</summary>
    public List<int> CampRankList = [];

    /// <summary>Mode, map, day and time.</summary>
    public string BattleResultTimeStamp = "";

    /// <summary>What the server hears of cargo or control: our camp's and, behind an ampersand, the other's. Empty in other modes.</summary>
    public string BattleResultMapScore = "";

    /// <summary>Why the winners have won.</summary>
    public string BattleResultReason = "";

    /// <summary>What the server granted.</summary>
    public int BattleResultAddExp, BattleResultAddGold;

    /// <summary>The player's place in matches of all against all.</summary>
    public int BattleIOFocusPlayerRank;

    /// <summary>A <see cref="LevelMode"/>.</summary>
    public int m_LevelMode;

    /// <summary>The player left before the match was decided.</summary>
    public bool Renege;

    /// <summary>The account has reached a new level.</summary>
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

    /// <summary>Talent points that the server granted.</summary>
    public int PlayerGeniusValue { get; set; }

    /// <summary>The <see cref="LevelType"/> of the match.</summary>
    public int SettleType { get; set; }

    /// <summary>Whose result it is: the player's, or that of the player who was watched.</summary>
    public SocketPlayer? SettlePlayer => LiveModule.Instance.LivePlayer ?? DravNetworkManager.Instance.MainSocketPlayer;

    /// <summary>No server rewards the match: the result is all that there is to show.</summary>
    internal static bool IsOffline => Lockstep.Instance.IsOffline;

    /// <summary>How long the match was.</summary>
    public int MatchSeconds { get; private set; }

    /// <summary>Day of a match from the history; empty for the one that was just played.</summary>
    public string MatchDay { get; private set; } = "";

    /// <summary>A record was left, or ends, before the match was decided.</summary>
    internal bool IsUndecided { get; private set; }

    /// <summary>The result was opened from the history, which keeps less than a match that has just ended.</summary>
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

    /// <summary>False, and back to the lobby, when there is nobody whose result it could be.</summary>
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
        // Before the scene is cleared away, which does not ask the pools.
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

    /// <summary>A lesson is rewarded once, and only whoever has come to its end.</summary>
    public void PerformSettleTeachingType(BattleEngine engine)
    {
        PlayerLevelChange = false;
        // Whoever leaves is led to the lobby already.
        if (!engine.IsDecided) return;
        GameStateRoot.Instance.GotoState(GameStateRoot.SettleState);
        int lesson = GuideModule.LessonOf(engine.Info);
        bool isLearned = engine.MapScript?.GetLogicComponent<GameLogicTeaching>() is { IsFinished: true };
        if (!isLearned)
            DravUIManager.Instance.SwitchToIntroScene(static () =>
                DravUIManager.Instance.OpenPopupPanelBase("", StringMgr.GetStrByID(eStringTypeEnum.UI, LostLesson)));
        else if (GuideModule.Instance.IsTeachingFinish(lesson)) DravUIManager.Instance.SwitchToIntroScene();
        else if (engine.Info.MapID != NoviceMap) AwaitReward();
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

    /// <summary>The result speaks of this hero's camp as ours.</summary>
    static void SeeAs(BattleEngine engine, Character hero)
    {
        DravNetworkManager network = DravNetworkManager.Instance;
        network.MainSocketPlayer!.faction = hero.Camp;
        if (network.BattleInfomation is not { } battle) return;
        (battle.CharacterShowId, battle.CharacterMainCharIndex) = (hero.Info.SkinInfo?.ID ?? 0, hero.PlayerIndex);
        // Places count the phantoms of a survival match too.
        battle.MaxPlayerCount = engine.MaxPlayerCount + (engine.MapScript.GetLogicComponent<GameLogicSurvivalCheat>()?.CurCheatCount ?? 0);
    }

    /// <summary>Shows the result of an offline match.</summary>
    void ShowAlone()
    {
        NameBest();
        Begin();
    }

    /// <summary>For matches whose best player no server names.</summary>
    internal static void NameBest()
    {
        if (DravNetworkManager.Instance.BattleInfomation?.BattleMemInfoList.MaxBy(WorthOf) is { } best && WorthOf(best) > 0)
            best.ExpressMedal[BestMedal] = true;
    }

    /// <summary>Leads straight to the table of results.</summary>
    internal void ShowResult() => settleFsmState.SwitchChildState(SettleStep.FinishPanel);

    /// <summary>Called by the open panel when it has done its part.</summary>
    public void SwitchNextState() => settleFsmState.SwitchChildState(settleFsmState.CurrentChildStateID() + 1);

    /// <summary>Once a rendered frame: by the manager of the match that is over, then by the scene of the result.</summary>
    public void Update()
    {
        AwaitReply();
        settleFsmState.Update();
    }

    /// <summary>For the HUD, when it has shown the result itself.</summary>
    public void ShowFinishPanel()
    {
        SettleStep.HideHud();
        DravUIManager.Instance.SetLoadingPanelActive(false);
        if (m_LevelMode is (int)LevelMode.Team or (int)LevelMode.Rank) DravUIManager.Instance.OpenMVPPanel();
        else DravUIManager.Instance.OpenFinishPanel();
    }

    /// <summary>Scripts call it; there is no more to tell than the log has.</summary>
    public void DebugDump() { }

    void Begin()
    {
        replyDue = 0;
        settleFsmState.SwitchChildState(SettleStep.ResultAnimation);
    }
}
