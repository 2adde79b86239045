using DravGame.Framework;
using DravNet;
using Kessbar;

namespace DravGame;

/// <summary>The lobby and the matches: the player is signed in. What the servers say meanwhile goes to whom it concerns.</summary>
public sealed partial class ProcGame() : Proc(E_ProcType.PROC_GAME)
{
    enum Line { Battle, Game }

    /// <summary>In this order, and off in the same. Who answers a message adds a line.</summary>
    static readonly (Line Line, OpCode Code, MsgDispatcher.MsgCallback Handler)[] routes =
    [
        (Line.Battle, OpCode.REP_ENTER_BATTLE_TOC, static message => Lockstep.Instance.OnReceiveEnterBattle(message)),
        (Line.Battle, OpCode.REP_LOCKSTEP_DOWNLINK_TOC, static message => Lockstep.Instance.OnRecevedLockstepFrame(message)),
        (Line.Battle, OpCode.REP_ENTER_BATTLE_FRAMES_TOC, static message => Lockstep.Instance.OnReceiveEnterBattleFrames(message)),
        (Line.Game, OpCode.REP_NOTIFY_LEAVE_ROOM_TOC, OnMsg),
        (Line.Game, OpCode.REP_NOTIFY_AUDIENCE_JOIN_TOC, OnMsg),
        (Line.Game, OpCode.REP_START_CHOOSE_CHARACTER_TOC, StartChooseCharacter),
        (Line.Game, OpCode.REP_CHOOSE_CHARACTER_TOC, ChooseCharacter),
        (Line.Game, OpCode.REP_START_BATTLE_TOC, static message => NetManager.Instance.OnStartBattle(message)),
        (Line.Game, OpCode.REP_TB_BATTLE_RESULT_TOC, static message => SettlementSystem.Instance.OnTMBattleResult(message)),
        (Line.Game, OpCode.REP_DM_BATTLE_RESULT_TOC, static message => SettlementSystem.Instance.OnIOBattleResult(message)),
        (Line.Game, OpCode.REP_OB_BATTLE_RESULT_TOC, static message => SettlementSystem.Instance.OnOBBattleResult(message)),
        (Line.Game, OpCode.REP_SL_BATTLE_RESULT_TOC, static message => SettlementSystem.Instance.OnSLBattleResult(message)),
        (Line.Game, OpCode.REP_BATTLE_CRASH_TOC, static message => Lockstep.Instance.OnReceiveBattleCrashNotify(message)),
        (Line.Game, OpCode.REP_LEAVE_ROOM_TOC, static _ => LeaveRoom()),
        (Line.Game, OpCode.REP_SAVE_TALENT_SHEET_TOC, OnMsg),
        (Line.Game, OpCode.REP_UPDATE_CHARACTER_LIST_TOC, OnMsg),
        (Line.Game, OpCode.REP_UPDATE_RANK_MEDAL_TOC, OnMsg),
        (Line.Game, OpCode.REP_ADD_CHARACTER_TOC, OnMsg),
        (Line.Game, OpCode.REP_DEL_CHARACTER_TOC, OnMsg),
        (Line.Game, OpCode.REP_GET_FREE_CHARACTER_TOC, OnMsg),
        (Line.Game, OpCode.REP_GET_FACELOOK_LIST_TOC, OnMsg),
        (Line.Game, OpCode.REP_LEAVE_BATTLE_TOC, static message => SettlementSystem.Instance.OnLeaveBattle(message)),
        (Line.Game, OpCode.REP_GET_FRIEND_LIST_TOC, OnFriends),
        (Line.Game, OpCode.REP_RECEIVE_FRIEND_REQUEST_TOC, OnFriends),
        (Line.Game, OpCode.REP_REPLY_ADD_FRIEND_TOC, OnFriends),
        (Line.Game, OpCode.REP_RECEIVE_FRIEND_JOIN_TEAM_TOC, OnFriends),
        (Line.Game, OpCode.REP_REPLY_FRIEND_REQUEST_TOC, OnFriends),
        (Line.Game, OpCode.REP_ADD_FRIEND_TOC, OnFriends),
        (Line.Game, OpCode.REP_ADD_BLACKLIST_TOC, OnFriends),
        (Line.Game, OpCode.REP_DEL_BLACKLIST_TOC, OnFriends),
        (Line.Game, OpCode.REP_ADD_SCREEN_TOC, OnFriends),
        (Line.Game, OpCode.REP_DEL_SCREEN_TOC, OnFriends),
        (Line.Game, OpCode.REP_DEL_FRIEND_TOC, OnFriends),
        (Line.Game, OpCode.REP_SET_GAM_FLAG_TOC, OnFriends),
        (Line.Game, OpCode.REP_SET_FRIEND_NICKNAME_TOC, OnFriends),
        (Line.Game, OpCode.REP_REPLY_FRIEND_INVITE_JOIN_TEAM_TOC, OnFriends),
        (Line.Game, OpCode.REP_GET_MAIL_LIST_TOC, static message => MailModule.Instance.ReceiveGetMailList(message)),
        (Line.Game, OpCode.REP_GET_MAIL_ATTACHMENT_TOC, static message => MailModule.Instance.ReceiveGetMailAttachment(message)),
        (Line.Game, OpCode.REP_READ_MAIL_TOC, static message => MailModule.Instance.ReceiveReadMail(message)),
        (Line.Game, OpCode.REP_DEL_MAIL_TOC, static message => MailModule.Instance.ReceiveDelMail(message)),
        (Line.Game, OpCode.REP_RECEIVE_MAIL_TOC, static message => MailModule.Instance.ReceiveGetMail(message)),
        (Line.Game, OpCode.REP_GET_BATTLE_LOG_TOC, OnMsg),
        (Line.Game, OpCode.REP_GET_BATTLE_STATISTICS_TOC, OnMsg),
        (Line.Game, OpCode.REP_UPDATE_STAGE_TOC, OnMsg),
        (Line.Game, OpCode.REP_CHAT_MESSAGE_TOC, OnMsg),
        (Line.Game, OpCode.REP_UPDATE_PLAYER_NAME_TOC, OnMsg),
        (Line.Game, OpCode.REP_GET_NEWPLAYER_GUILD_LIST_TOC, OnMsg),
        (Line.Game, OpCode.REP_GET_BAG_TOC, static message => BagModule.Instance.ReceiveGetBag(message)),
        (Line.Game, OpCode.REP_USE_ITEM_TOC, static message => BagModule.Instance.ReceiveUseItem(message)),
        (Line.Game, OpCode.REP_SELL_ITEM_TOC, static message => BagModule.Instance.ReceiveSellItem(message)),
        (Line.Game, OpCode.REP_SYNC_ITEM_LIST_TOC, static message => BagModule.Instance.ReceiveSyncBag(message)),
        (Line.Game, OpCode.REP_GET_TASK_LIST_TOC, static message => TaskModule.Instance.ReceiveGetTaskList(message)),
        (Line.Game, OpCode.REP_FINISH_TASK_TOC, static message => TaskModule.Instance.ReceiveFinishTask(message)),
        (Line.Game, OpCode.REP_REFRESH_RANDOM_TASK_TOC, static message => TaskModule.Instance.ReceiveRefreshTask(message)),
        (Line.Game, OpCode.REP_SYNC_TASK_TOC, static message => TaskModule.Instance.ReceiveSyncTask(message)),
        (Line.Game, OpCode.REP_GET_CHARACTER_STATISTICS_TOC, static message => AchievementModule.Instance.ReceiveCharacterStatistics(message)),
        (Line.Game, OpCode.REP_GET_ACHIEVEMENT_LIST_TOC, static message => AchievementModule.Instance.ReceiveGetAchievementList(message)),
        (Line.Game, OpCode.REP_UPDATE_ACHIEVEMENT_LEVEL_EXP_TOC, static message => AchievementModule.Instance.UpdateAchievementInfo(message)),
        (Line.Game, OpCode.REP_NOTIFY_ACCOMPLISH_ACHIEVEMENT_TOC, static message => AchievementModule.Instance.AccomplishAchievement(message)),
        (Line.Game, OpCode.REP_MODIFY_SHOW_ACHIEVEMENT_IDS_TOC, static message => AchievementModule.Instance.ShowAchievement(message)),
        (Line.Game, OpCode.REP_RANK_IO_SCORE_TOC, static message => RankModule.Instance.ReceiveIOPlayerList(message)),
        (Line.Game, OpCode.REP_RANK_LEVEL_TOC, static message => RankModule.Instance.ReceiveLevelPlayerList(message)),
        (Line.Game, OpCode.REP_RANK_GROUP_SCORE_TOC, static message => RankModule.Instance.ReceiveTeamPlayerList(message)),
        (Line.Game, OpCode.REP_RANK_OB_SCORE_TOC, static message => RankModule.Instance.ReceiveOBPlayerList(message)),
        (Line.Game, OpCode.REP_RANK_MEDAL_TOC, static message => RankModule.Instance.ReceiveQualifyPlayerList(message)),
        (Line.Game, OpCode.REP_RANK_CHARACTER_TOC, static message => RankModule.Instance.ReceiveHeroPlayerList(message)),
        (Line.Game, OpCode.REP_RANK_SURVIVAL_TOC, static message => RankModule.Instance.ReceiveSurvivalPlayerList(message)),
        (Line.Game, OpCode.REP_GET_RECRUITER_CODE_TOC, static message => RecruitModule.Instance.OnGetRecruitCode(message)),
        (Line.Game, OpCode.REP_ACCEPT_RECRUIT_TOC, static message => RecruitModule.Instance.OnAcceptRecruit(message)),
        (Line.Game, OpCode.REP_GET_RECRUITED_DATA_TOC, static message => RecruitModule.Instance.OnGetRecruitData(message)),
        (Line.Game, OpCode.REP_FINISH_RECRUIT_TOC, static message => RecruitModule.Instance.OnGetRecruitReward(message)),
        (Line.Game, OpCode.REP_CLAIM_TIMER_BONUS_TOC, OnMsg),
        (Line.Game, OpCode.REP_GET_VALUE_LIST_TOC, static message => ChestModule.Instance.OnGetCdTime(message)),
        (Line.Game, OpCode.REP_GET_WATCH_LIST_TOC, static message => LiveModule.Instance.OnFetchLiveList(message)),
        (Line.Game, OpCode.REP_ALLOCATE_WATCH_SERVER_TOC, static message => LiveModule.Instance.OnRequestEnterLive(message)),
        (Line.Game, OpCode.REP_ENTER_WATCH_TOC, static message => LiveModule.Instance.OnEnterLive(message)),
        (Line.Game, OpCode.REP_LEAVE_WATCH_TOC, static message => LiveModule.Instance.OnExitLive(message)),
        (Line.Game, OpCode.REP_GET_NEWPLAYER_TEACHING_RECORD_TOC, static message => GuideModule.Instance.ReceiveTeachingRecord(message)),
        (Line.Game, OpCode.REP_FINISH_NEWPLAYER_TEACHING_TOC, static message => GuideModule.Instance.ReceiveFinishTeaching(message)),
        (Line.Game, OpCode.REP_CLIENT_EVENT_TOC, OnTriggerClientEvent),
        (Line.Game, OpCode.REP_PLAYER_LOGOUT_TOC, static message => DravNetworkManager.Instance.OnLogout(message)),
    ];

    /// <summary>Scripts come first: one that binds a message there hears it before the client does.</summary>
    public override void Begin()
    {
        LoginController.CloseLoginUI();
        RegistMsg();
        NetManager.Instance.SendReqFreeCharacters();
        FriendModule.Instance.ClearTeamInvite();
        Util.CallMethod("ProtoConst", "SendGetFriendList", []);
        Util.CallMethod("ProtoConst", "SendMailList", []);
        Util.CallMethod("ProtoConst", "SendTaskList", []);
        Util.CallMethod("ProtoConst", "SendGetBattleStatistics", []);
    }

    public override void Process()
    {
        Util.CallMethod0("ProcGame.process");
        ABCacheTimer.Instance.Process();
    }

    public override void End()
    {
        Util.CallMethod("ProcGame", "onEnd", []);
        foreach (var (line, code, handler) in routes)
        {
            if (line == Line.Battle) NetManager.UnregistUdpMsg(code, handler);
            else NetManager.UnregistTcpMsg(code, handler);
        }
    }

    public void RegistMsg()
    {
        Util.CallMethod("ProcGame", "onBegin", []);
        foreach (var (line, code, handler) in routes)
        {
            if (line == Line.Battle) NetManager.RegistUdpMsg(code, handler);
            else NetManager.RegistTcpMsg(code, handler);
        }
    }

    static void OnFriends(MsgObject message) => FriendModule.Instance.HandleMessage(message);

    /// <summary>The server agrees to a match without it.</summary>
    static void OnTriggerClientEvent(MsgObject message)
    {
        if (ProtoUtil.DeserializeProto<client_event_toc>(message).event_id == Lockstep.OfflineBattleAsked) Lockstep.Instance.OnOfflineRequestPromoted();
    }

    /// <summary>In a match and in front of its result the player stays until that is over.</summary>
    internal static void LeaveRoom()
    {
        DravNetworkManager.Instance.ReleaseRoomInfo();
        if (GameStateRoot.Instance.CurrentState != GameStateRoot.LobbyState) return;
        if (LuaHelper.GetPanelManager() is { } panels && panels.IExistPanel("RoomMatch")) panels.ClosePanel("RoomMatch");
        Util.CallMethod("IntroUICtrl", "Awake", []);
    }
}
