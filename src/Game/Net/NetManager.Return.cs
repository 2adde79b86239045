using DravGame;
using Kessbar;

namespace DravNet;

// After a reconnection the client returns to where the player is according to the server: a match, a room, a search, a team or the lobby.
public partial class NetManager
{
    const string Lobby = "IntroUICtrl";
    const int OutOfTeamTip = 506;

    static DravNetworkManager Session => DravNetworkManager.Instance;

    void OnReconnect(reconnect_toc reply)
    {
        sendSyncAttr();
        if (!reply.result || reply.player is not { } player)
        {
            LeaveSession();
            return;
        }
        if (lineIsLost is not null) DravUIManager.Instance.TakeBack(lineIsLost);
        lineIsLost = null;
        SocketPlayer? before = Session.MainSocketPlayer;
        SocketPlayer now = Session.SignIn(player);
        if (before?.playerID == now.playerID) now.GoOn(before);
        now.MatchStatus = (ENMATCHStatus)reply.match_state;
        MDebug.Log("Add MainSocketPlayer: " + player.player_id);
        RebuildTeam(reply.team);
        RebuildMatch(reply.match_verify);
        RebuildRoom(reply.room);
        GetFriendList();
        if (Procedure != E_ProcType.PROC_GAME)
        {
            MainLoop.Instance?.ChangeProcState(E_ProcType.PROC_GAME);
            ProcLogin.Report("role_login");
        }
        // The server does not know about offline matches, so its answer must not end one.
        if (Lockstep.RunsOffline) return;
        SettlementSystem.Instance.AskAgain();
        if (reply.battle_state) ReturnToBattle();
        else if (IsIn(GameStateRoot.BattleState) && BattleEngine.Current is { State: BattleEngine.EState.Running })
        {
            LockstepManager.Instance!.EndBattleLogic();
            MainLoop.Instance?.ChangeProcState(E_ProcType.PROC_LOGOUT);
        }
        else ReturnToLobby(reply);
    }

    /// <summary>Ends the session because the server has ended, or does not know the player any more.</summary>
    public static void LeaveSession()
    {
        EnsureNetManagerDestroyed();
        if (BattleEngine.Current is not null) LockstepManager.Instance!.EndBattleLogic();
        SceneLoader.Instance.Live()?.AbandonBattle();
        if (!IsIn(GameStateRoot.LoginState)) Ask("", Tip(LostTip), leads: true);
    }

    static void RebuildTeam(pb_team? team)
    {
        bool hadTeam = Session.TeamInfomation is not null;
        Session.ReleaseTeamInfo();
        if (team is null)
        {
            if (hadTeam) FriendModule.ShowPopup(OutOfTeamTip);
            return;
        }
        MDebug.Log("reconstruct Team Info");
        Session.InitTeamInfo(team.leader_id, team.teamkey);
        Session.LevelID = team.map_id;
        foreach (pb_team_member member in team.members)
            Session.OnTeamPlayerAdd(new DravTeamPlayer(member.player_id, member.name, member.star, member.facelook) { TeamState = member.state });
    }

    static void RebuildMatch(pb_match_verify? match)
    {
        Session.ReleaseMatchInfo();
        if (match is null) return;
        MDebug.Log("reconstruct match_verify Info");
        Session.InitMatchInfo();
        foreach (pb_match_player member in match.player_list)
            Session.OnMatchPlayerAdd(new DravMatchPlayer(member.player_id, member.name, member.facelook) { MatchConfirm = member.prepare });
        Util.CallMethod("ProtoConst", "SendMatchVerify", []);
    }

    /// <summary>Restores the players' room. The server may send a room without a leader, whose players then belong to no room.</summary>
    static void RebuildRoom(pb_room? room)
    {
        Session.ReleaseRoomInfo();
        if (room is null) return;
        MDebug.Log("Reconstruct Room Info");
        MDebug.Log("map_id: " + room.map_id);
        MDebug.Log("room_leader_id: " + room.room_leader_id);
        MDebug.Log("roomkey: " + room.roomkey);
        Session.LevelID = room.map_id;
        if (room.room_leader_id != 0 && !string.IsNullOrEmpty(room.roomkey))
        {
            Session.InitRoomInfo(room.room_leader_id, room.roomkey);
            Session.RoomInfomation!.RoomMapId = room.map_id;
        }
        MDebug.Log("Add Room Player");
        room.players.ForEach(Add);
        MDebug.Log("Add Room Audience");
        room.audiences.ForEach(Add);

        static void Add(pb_room_player member) => Session.OnRoomPlayerAdd(
            new DravRoomPlayer(member.player_id, member.name, member.facelook) { Camp = member.faction, CampSlot = member.slot });
    }

    /// <summary>
    /// Returns to the running match. A client that has been restarted has to request it; otherwise the match catches up by itself. One that is still loading the
    /// match must not request it: the server would replace the connection to the battle that the client is about to use.
    /// </summary>
    static void ReturnToBattle()
    {
        bool isLost = BattleEngine.Current is null && SceneLoader.Instance.Live()?.CurrentBattleLoadingCoroutine is null;
        Lockstep.Instance.IsShowProgress = isLost;
        if (isLost) Send(OpCode.REQ_START_BATTLE_TOS, new start_battle_tos());
    }

    /// <summary>
    /// Returns to the lobby, and keeps panels that are open there. A client that shows a match result or the choice of heroes stays where it is.
    /// </summary>
    void ReturnToLobby(reconnect_toc reply)
    {
        if (IsIn(GameStateRoot.SettleState) || IsIn(GameStateRoot.HeroSelectState)) return;
        bool isThere = IsIn(GameStateRoot.LobbyState);
        if (BattleEngine.Current is { } engine && !IsIn(GameStateRoot.BattleState))
        {
            Session.ReleaseBattleInfo();
            engine.Exit(false);
        }
        if (reply is { room: null, team: null, match_verify: null } && !isThere && Session.NeedStartNoviceTeaching) GuideModule.Instance.EnterNoviceLevel();
        else if (isThere) Show();
        else SceneLoader.Instance.Live()?.LoadSceneTransitLoading(() =>
        {
            GameStateRoot.Instance.GotoState(GameStateRoot.LobbyState);
            if (reply.room is null) Util.CallMethod(Lobby, "Awake", []);
            Show();
        }, "Intro");

        void Show()
        {
            if (reply.room is not null) OnRecoverRoomPanel();
            else if (LuaHelper.GetPanelManager()?.IExistPanel("RoomMatch") == true) ProcGame.LeaveRoom();
            else if (reply.match_verify is { } match) OnMatchTimePanel(match.verify_time);
            else
            {
                OnRecoverMatchStatus(reply.match_state, reply.team is null ? 1 : 2);
                if (reply is { team: not null, match_state: 0 }) OnRecoverTeamPanel();
            }
        }
    }

    public void OnRecoverRoomPanel()
    {
        if (LuaHelper.GetPanelManager() is not { } panels) return;
        if (panels.IExistPanel("RoomMatch")) MessageManager.DispatchMessage(MessageLocal.RoomInfoRefresh);
        else panels.CreateRoomMatchPanel();
    }

    public void OnMatchTimePanel(int time)
    {
        Util.CallMethod("MatchConfirmCtrl", "Awake", []);
        Util.CallMethod("MatchConfirmCtrl", "StartTime", [time]);
    }

    public void OnRecoverMatchStatus(int status, int type) => Util.CallMethod(Lobby, "OnReqTeamMatch", [type, status]);

    /// <summary>Shows the team on the home screen, unless another screen is open.</summary>
    public void OnRecoverTeamPanel()
    {
        if (DravUIManager.Instance.m_panels.Count == 0) Util.CallMethod(Lobby, "Awake", []);
        Util.CallMethod(Lobby, "OnRefreshPanel", []);
    }
}
