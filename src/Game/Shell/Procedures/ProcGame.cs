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
        (Line.Game, OpCode.REP_LEAVE_ROOM_TOC, LeaveRoom),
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

    static void LeaveRoom(MsgObject message)
    {
        DravNetworkManager.Instance.ReleaseRoomInfo();
        if (LuaHelper.GetPanelManager() is { } panels && panels.IExistPanel("RoomMatch")) panels.ClosePanel("RoomMatch");
        Util.CallMethod("IntroUICtrl", "Awake", []);
    }
}
