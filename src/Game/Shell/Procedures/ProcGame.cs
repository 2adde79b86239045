/*
 * Passes server messages to the parts of the client that handle them while the player is in the
 * lobby or a match. One static table pairs each message with a handler; RegistMsg opens its
 * routes, End closes them, and Hear offers them a message by hand. Begin opens the table before it
 * sends the first requests, so that replies find their handlers in place. OnOwn builds the routes
 * whose handlers need the signed-in player. Process gives the scripts and the bundle timer their
 * turn, and LeaveRoom takes the player from a match room back to the lobby screen.
 */
using System;
using DravGame.Framework;
using DravNet;
using Kessbar;

namespace DravGame;

/// <summary>Lobby and matches: the player is signed in, and messages of the servers are passed to the modules.</summary>
public sealed partial class ProcGame() : Proc(E_ProcType.PROC_GAME)
{
    /// <summary>Handlers of server messages, registered and removed in this order. A new handler needs a line here.</summary>
    static readonly Route[] routes =
    [
        Route.OnBattle(OpCode.REP_ENTER_BATTLE_TOC, static message => Lockstep.Instance.OnReceiveEnterBattle(message)),
        Route.OnBattle(OpCode.REP_LOCKSTEP_DOWNLINK_TOC, static message => Lockstep.Instance.OnRecevedLockstepFrame(message)),
        Route.OnBattle(OpCode.REP_ENTER_BATTLE_FRAMES_TOC, static message => Lockstep.Instance.OnReceiveEnterBattleFrames(message)),
        Route.On<notify_leave_room_toc>(OnRoomLeft),
        Route.On<notify_audience_join_toc>(JoinRoom),
        Route.On<start_choose_character_toc>(StartChooseCharacter),
        Route.On<choose_character_toc>(ChooseCharacter),
        Route.On(OpCode.REP_START_BATTLE_TOC, static message => NetManager.Instance.OnStartBattle(message)),
        Route.On<tb_battle_result_toc>(static reply => SettlementSystem.Instance.OnTMBattleResult(reply)),
        Route.On<dm_battle_result_toc>(static reply => SettlementSystem.Instance.OnIOBattleResult(reply)),
        Route.On<ob_battle_result_toc>(static reply => SettlementSystem.Instance.OnOBBattleResult(reply)),
        Route.On<sl_battle_result_toc>(static reply => SettlementSystem.Instance.OnSLBattleResult(reply)),
        Route.On<battle_crash_toc>(static reply => Lockstep.Instance.OnReceiveBattleCrashNotify(reply)),
        Route.On<leave_room_toc>(static _ => LeaveRoom()),
        OnOwn<save_talent_sheet_toc>(OnTalents),
        OnOwn<update_character_list_toc>(static (me, news) => news.character_list.ForEach(me.UpdateCharacter)),
        OnOwn<update_rank_medal_toc>(OnMedal),
        OnOwn<add_character_toc>(OnHeroesAdded),
        OnOwn<del_character_toc>(OnHeroesGone),
        OnOwn<get_free_character_toc>(OnFreeHeroes),
        OnOwn<get_facelook_list_toc>(OnFaces),
        Route.On<leave_battle_toc>(static reply => SettlementSystem.Instance.OnLeaveBattle(reply)),
        Route.On<get_friend_list_toc>(static lists => FriendModule.Instance.InitFriendList(lists)),
        Route.On<receive_friend_request_toc>(static news => FriendModule.Instance.ReceiveFriendApply(news.request)),
        Route.On<reply_add_friend_toc>(static reply => FriendModule.Instance.RemoveRequestedPlayerID(reply.player_id)),
        Route.On<receive_friend_join_team_toc>(static invite => FriendModule.Instance.ReceiveJoinTeamReq(invite)),
        Route.On<reply_friend_request_toc>(static reply => FriendModule.Instance.AddFriendRespond(reply)),
        Route.On<add_friend_toc>(static news => FriendModule.Instance.AddFriend(news.friend)),
        Route.On<add_blacklist_toc>(static news => FriendModule.Instance.AddToBlackList(news.player)),
        Route.On<del_blacklist_toc>(static news => FriendModule.Instance.RemoveFromBlackList(news.player_id)),
        Route.On<add_screen_toc>(static news => FriendModule.Instance.AddToIgnoreList(news.player)),
        Route.On<del_screen_toc>(static news => FriendModule.Instance.RemoveFromIgnoreList(news.player_id)),
        Route.On<del_friend_toc>(static news => FriendModule.Instance.RemoveFriend(news.friend_id)),
        Route.On<set_gam_flag_toc>(static news => FriendModule.Instance.UpdateSocialState(news.flag)),
        Route.On<set_friend_nickname_toc>(static named => FriendModule.Instance.UpdateFriendNickName(named.friend_id, named.nickname)),
        Route.On<reply_friend_invite_join_team_toc>(static _ => FriendModule.Instance.OnInviteAnswered()),
        Route.On<get_mail_list_toc>(static reply => MailModule.Instance.ReceiveGetMailList(reply)),
        Route.On<get_mail_attachment_toc>(static reply => MailModule.Instance.ReceiveGetMailAttachment(reply)),
        Route.On<read_mail_toc>(static reply => MailModule.Instance.ReceiveReadMail(reply)),
        Route.On<del_mail_toc>(static reply => MailModule.Instance.ReceiveDelMail(reply)),
        Route.On<receive_mail_toc>(static reply => MailModule.Instance.ReceiveGetMail(reply)),
        Route.On<get_battle_log_toc>(static reply => HistoryBattleLogModule.Instance.GetHistoryLog(reply.list)),
        OnOwn<get_battle_statistics_toc>(OnStatistics),
        OnOwn<update_stage_toc>(OnStage),
        Route.On<chat_message_toc>(HearChat),
        Route.On<update_player_name_toc>(Rename),
        Route.On<get_newplayer_guild_list_toc>(static reply => MessageManager.DispatchMessage(MessageLocal.GetBattleGuildList, reply)),
        Route.On<get_bag_toc>(static reply => BagModule.Instance.ReceiveGetBag(reply)),
        Route.On<use_item_toc>(static reply => BagModule.Instance.ReceiveUseItem(reply)),
        Route.On<sell_item_toc>(static reply => BagModule.Instance.ReceiveSellItem(reply)),
        Route.On<sync_item_list_toc>(static reply => BagModule.Instance.ReceiveSyncBag(reply)),
        Route.On<get_task_list_toc>(static reply => TaskModule.Instance.ReceiveGetTaskList(reply)),
        Route.On<finish_task_toc>(static reply => TaskModule.Instance.ReceiveFinishTask(reply)),
        Route.On<refresh_random_task_toc>(static reply => TaskModule.Instance.ReceiveRefreshTask(reply)),
        Route.On<sync_task_toc>(static reply => TaskModule.Instance.ReceiveSyncTask(reply)),
        Route.On<get_character_statistics_toc>(static reply => AchievementModule.Instance.ReceiveCharacterStatistics(reply)),
        Route.On<get_achievement_list_toc>(static reply => AchievementModule.Instance.ReceiveGetAchievementList(reply)),
        Route.On<update_achievement_level_exp_toc>(static reply => AchievementModule.Instance.UpdateAchievementInfo(reply)),
        Route.On<notify_accomplish_achievement_toc>(static reply => AchievementModule.Instance.AccomplishAchievement(reply)),
        Route.On<modify_show_achievement_ids_toc>(static reply => AchievementModule.Instance.ShowAchievement(reply)),
        Route.On<rank_io_score_toc>(static reply => RankModule.Instance.ReceiveIOPlayerList(reply)),
        Route.On<rank_level_toc>(static reply => RankModule.Instance.ReceiveLevelPlayerList(reply)),
        Route.On<rank_group_score_toc>(static reply => RankModule.Instance.ReceiveTeamPlayerList(reply)),
        Route.On<rank_ob_score_toc>(static reply => RankModule.Instance.ReceiveOBPlayerList(reply)),
        Route.On(OpCode.REP_RANK_MEDAL_TOC, static message => RankModule.Instance.ReceiveQualifyPlayerList(message)),
        Route.On<rank_character_toc>(static reply => RankModule.Instance.ReceiveHeroPlayerList(reply)),
        Route.On<rank_survival_toc>(static reply => RankModule.Instance.ReceiveSurvivalPlayerList(reply)),
        Route.On<get_recruiter_code_toc>(static reply => RecruitModule.Instance.OnGetRecruitCode(reply)),
        Route.On(OpCode.REP_ACCEPT_RECRUIT_TOC, static message => RecruitModule.Instance.OnAcceptRecruitSuc(message)),
        Route.On<get_recruited_data_toc>(static reply => RecruitModule.Instance.OnGetRecruitData(reply)),
        Route.On<finish_recruit_toc>(static reply => RecruitModule.Instance.OnGetRecruitReward(reply)),
        Route.On<claim_timer_bonus_toc>(OnBonus),
        Route.On<get_value_list_toc>(static reply => ChestModule.Instance.OnGetCdTime(reply)),
        Route.On<get_watch_list_toc>(static reply => LiveModule.Instance.OnFetchLiveList(reply)),
        Route.On<allocate_watch_server_toc>(static reply => LiveModule.Instance.OnRequestEnterLive(reply)),
        Route.On(OpCode.REP_ENTER_WATCH_TOC, static message => LiveModule.Instance.OnEnterLive(message)),
        Route.On<leave_watch_toc>(static reply => LiveModule.Instance.OnExitLive(reply)),
        Route.On<get_newplayer_teaching_record_toc>(static reply => GuideModule.Instance.ReceiveTeachingRecord(reply)),
        Route.On<finish_newplayer_teaching_toc>(static reply => GuideModule.Instance.ReceiveFinishTeaching(reply)),
        Route.On<client_event_toc>(OnTriggerClientEvent),
    ];

    /// <summary>Starts the lobby. Scripts register their message handlers first, so that they run before those of the client.</summary>
    public override void Begin()
    {
        LoginController.CloseLoginUI();
        // The routes have to be open before the requests below are sent. With the order reversed,
        // a quick reply could arrive while this table has no handler registered for it.
        RegistMsg();
        NetManager.Instance.SendReqFreeCharacters();
        FriendModule.Instance.ClearTeamInvite();
        // These four requests are made by script functions that are looked up by name, so a
        // renamed function is not noticed when the client is built. The table above has routes for
        // a friend list, a mail list, a task list and battle statistics.
        Util.CallMethod("ProtoConst", "SendGetFriendList", []);
        Util.CallMethod("ProtoConst", "SendMailList", []);
        Util.CallMethod("ProtoConst", "SendTaskList", []);
        Util.CallMethod("ProtoConst", "SendGetBattleStatistics", []);
    }

    /// <summary>
    /// Lets the scripts do their step first and then moves the bundle timer on. The timer adds one
    /// frame time per call, so this must run once per frame: with two calls per frame, a bundle
    /// with a limit of 60 seconds would be closed after about 30.
    /// </summary>
    public override void Process()
    {
        // Here the table and the function are given as one dotted name, with a small letter in
        // process, while Begin and End pass them as two separate texts. The names have to match
        // those in the scripts exactly.
        Util.CallMethod0("ProcGame.process");
        ABCacheTimer.Instance.Process();
    }

    /// <summary>
    /// Undoes RegistMsg. The scripts hear of the end while the routes of the client are still open,
    /// and after that the routes are closed in table order.
    /// </summary>
    public override void End()
    {
        Util.CallMethod("ProcGame", "onEnd", []);
        // The table is static, so these are the same Route objects that RegistMsg opened. Routes
        // built anew would not do, since each call of OnOwn creates a new delegate, which is not
        // equal to the one registered before.
        foreach (Route route in routes) route.Close();
    }

    /// <summary>
    /// Begin calls this once, and End reverses it. A second call without an End in between would
    /// run onBegin of the scripts again and open routes that are already open.
    /// </summary>
    public void RegistMsg()
    {
        Util.CallMethod("ProcGame", "onBegin", []);
        foreach (Route route in routes) route.Open();
    }

    /// <summary>Handles a message of the game server as if it had just arrived.</summary>
    internal static void Hear(MsgObject message)
    {
        // The message is offered to each route in turn instead of being looked up by its code, so
        // a route has to decide itself whether the message concerns it. The loop does not stop at
        // a match: if two routes accept the same message, both run, in table order. It goes
        // through this table only and makes no call to the scripts.
        foreach (Route route in routes) route.Hear(message);
    }

    /// <summary>Creates a route for messages about the player of this client. They are ignored when no player is signed in.</summary>
    static Route OnOwn<T>(Action<SocketPlayer, T> handler) => Route.On<T>(news =>
    {
        // The player is looked up when a message arrives, not when the route is created, because
        // the table is built once and outlives a change of account. If A signs out and B signs in,
        // the same route hands over A at first and B afterwards. A handler can therefore rely on a
        // player that is not null.
        if (Network.MainSocketPlayer is { } me) handler(me, news);
    });

    /// <summary>Starts the requested offline match when the server has agreed to it.</summary>
    static void OnTriggerClientEvent(client_event_toc news)
    {
        // Other event ids pass without effect here. The match starts on this message and not when
        // it is requested, so nothing begins locally before the server has answered.
        if (news.event_id == Lockstep.OfflineBattleAsked) Lockstep.Instance.OnOfflineRequestPromoted();
    }

    /// <summary>
    /// Leaves the room in which players prepare a match. The lobby screen opens only when the player is in the lobby, not during a match or its result.
    /// </summary>
    internal static void LeaveRoom()
    {
        // The room data is released before the state is checked, so it is dropped during a match
        // or its result too, when the screens are left as they are.
        DravNetworkManager.Instance.ReleaseRoomInfo();
        if (GameStateRoot.Instance.CurrentState != GameStateRoot.LobbyState) return;
        // The panel manager may be missing, and the room panel may not exist when the player
        // leaves. In both cases only the closing is skipped, and the lobby screen below is still
        // opened.
        if (LuaHelper.GetPanelManager() is { } panels && panels.IExistPanel("RoomMatch")) panels.ClosePanel("RoomMatch");
        // ProcLogin calls the same script function when a player enters the game while already in
        // the lobby, so a change to it affects both paths.
        Util.CallMethod("IntroUICtrl", "Awake", []);
    }
}
