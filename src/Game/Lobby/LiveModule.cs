using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using DravGame.Framework;
using DravNet;
using Kessbar;

namespace DravGame;

/// <summary>
/// Lets the player watch the matches of others: lists them, joins and leaves them. The server sends a match one second late, and its
/// result at the end.
/// </summary>
public sealed class LiveModule : Singleton<LiveModule>
{
    /// <summary>Reason of the server for ending a watch without a result: the viewer has left.</summary>
    const int Left = 1;

    /// <summary>Reason of the server for ending a watch without a result: the match was closed.</summary>
    const int Closed = 2;

    const int PlayersLeft = 10448;

    bool isInLive;

    /// <summary>A match to watch that the server has sent before the viewer had left the former match; null for none.</summary>
    byte[]? next;

    /// <summary>Id of the player who is watched; 0 for none.</summary>
    public long CurrentLivePlayerId { get; private set; }

    /// <summary>The player who is watched and whose result is shown at the end; null for none.</summary>
    public SocketPlayer? LivePlayer { get; private set; }

    /// <summary>Camp of the player whom the viewer watched last. The result shows it in the colour that it had in the match.</summary>
    public int SeenCamp { get; private set; }

    /// <summary>True from joining a match as a spectator until its result has been seen.</summary>
    public bool IsWatching => LivePlayer is not null;

    public void Startup() => Util.CallMethod("WatchCtrl", "Awake", []);

    public void FetchWatchList(int type, int mode) => Send(OpCode.REQ_GET_WATCH_LIST_TOS, new get_watch_list_tos { type = type, mode = mode });

    public void OpenLive(long playerId)
    {
        CurrentLivePlayerId = playerId;
        Send(OpCode.REQ_ALLOCATE_WATCH_SERVER_TOS, new allocate_watch_server_tos { player_id = playerId });
    }

    public void QuitLive()
    {
        if (isInLive) Send(OpCode.REQ_LEAVE_WATCH_TOS, new leave_watch_tos());
        else TransToLobby();
    }

    // Handlers of undecoded server messages. Each decodes its message and calls the overload that processes it.
    public void OnFetchLiveList(MsgObject message) => OnFetchLiveList(ProtoUtil.DeserializeProto<get_watch_list_toc>(message));
    public void OnRequestEnterLive(MsgObject message) => OnRequestEnterLive(ProtoUtil.DeserializeProto<allocate_watch_server_toc>(message));
    public void OnExitLive(MsgObject message) => OnExitLive(ProtoUtil.DeserializeProto<leave_watch_toc>(message));

    internal void OnFetchLiveList(get_watch_list_toc reply) => Util.CallMethod("WatchCtrl", "OnRefresh", [reply.list]);

    internal void OnRequestEnterLive(allocate_watch_server_toc reply)
    {
        if (reply.result) Send(OpCode.REQ_ENTER_WATCH_TOS, new enter_watch_tos());
        else Util.CallMethod("WatchCtrl", "OnGone", []);
    }

    /// <summary>Opens the match that the server sends, to watch it. Viewers in a room get the room's match without a request.</summary>
    public void OnEnterLive(MsgObject message)
    {
        // Whoever has begun an offline match since the request no longer watches. The server would keep them as a viewer.
        if (Lockstep.RunsOffline)
        {
            Send(OpCode.REQ_LEAVE_WATCH_TOS, new leave_watch_tos());
            return;
        }
        if (GameStateRoot.Instance.CurrentState == GameStateRoot.BattleState)
        {
            next = message.msgBody[..message.getLen()];
            return;
        }
        next = null;
        List<pb_battle_player> players = ProtoUtil.DeserializeProto<enter_watch_toc>(message).@params?.player_list ?? [];
        if (CurrentLivePlayerId == 0) CurrentLivePlayerId = players.FirstOrDefault()?.id ?? 0;
        if (Lockstep.Instance.CreateNetBattle(message) is null)
        {
            // The server has already made the player a viewer, which keeps friends from inviting them.
            Send(OpCode.REQ_LEAVE_WATCH_TOS, new leave_watch_tos());
            Forget();
            MDebug.LogError("[live] enter live failed, battle instance create failed");
            return;
        }
        isInLive = true;
        pb_battle_player watched = players.Find(player => player.id == CurrentLivePlayerId) ?? players[0];
        LivePlayer = new SocketPlayer(watched.id, watched.name, watched.facelook, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0) { faction = watched.camp };
    }

    internal void OnExitLive(leave_watch_toc end)
    {
        next = null;
        if (!isInLive) return;
        isInLive = false;
        MainLoop.Instance?.Run(Exit(end));
    }

    /// <summary>
    /// Leaves the watched match after the server has ended it for the viewer. Waits until the match is loaded, since it cannot be left before.
    /// </summary>
    IEnumerator Exit(leave_watch_toc end)
    {
        while (BattleEngine.Current is null or { State: BattleEngine.EState.Stop })
        {
            if (GameStateRoot.Instance.CurrentState != GameStateRoot.BattleState) yield break;
            yield return null;
        }
        BattleEngine match = BattleEngine.Current;
        if (end.reason is Left or Closed)
        {
            TransToLobby(isOver: end.reason == Closed);
            yield break;
        }
        SeenCamp = match.GetPlayerInfo(match.MyPlayerIndex)?.Camp ?? LivePlayer!.faction;
        SetupSettle(match, ParseSettleLog(match, end));
        match.Exit(false);
    }

    /// <summary>Forgets the watched player, so that the next result is the viewer's own again.</summary>
    public void Forget() => (CurrentLivePlayerId, LivePlayer) = (0, null);

    /// <summary>Stops watching because the player's own match begins. Its result would otherwise count as that of the watched match.</summary>
    internal void GiveWay()
    {
        if (isInLive) Send(OpCode.REQ_LEAVE_WATCH_TOS, new leave_watch_tos());
        Reset();
    }

    /// <summary>
    /// Called when the player has come to the lobby. Stops watching at the server too if the match was left by another way than <see cref="QuitLive"/>.
    /// </summary>
    internal void OnLobby()
    {
        if (isInLive) GiveWay();
    }

    /// <summary>Forgets the watched match at the log-out.</summary>
    public void Reset()
    {
        (isInLive, next) = (false, null);
        Forget();
    }

    static void Send<T>(OpCode code, T record) => NetManager.TcpSend(code, ProtoUtil.SerializeProto(record));

    SettlementLog ParseSettleLog(BattleEngine match, leave_watch_toc end)
    {
        var log = new SettlementLog { MapID = end.map_id, Mode = (int)match.Mode, IsOver = true, ResultMapScore = end.resources ?? "" };
        log.BattleTime = HistoryBattleLogModule.NameOf(log.Mode) + "\n";
        log.CampRank.AddRange(end.camp_rank);
        HistoryBattleLogModule.AddPlayers(log, end.players, end.best_express, CurrentLivePlayerId);
        return log;
    }

    static void SetupSettle(BattleEngine match, SettlementLog log)
    {
        HistoryBattleLogModule.ShowMatch(log, DateTime.Now.ToString("M-d H:mm", CultureInfo.InvariantCulture));
        DravNetworkManager network = DravNetworkManager.Instance;
        network.InitBattleInfo();
        for (int i = 0; i < log.BattlePlayerList.Count; i++)
        {
            DravBattlePlayer player = log.BattlePlayerList[i];
            // The server's result has no skins, so they are taken from the match.
            if (Array.Find(match.Info.PlayerList, seen => seen?.PlayerID == player.DravPlayerBase.PlayerID) is { } seen) player.SkinID = seen.skinID;
            network.OnBattlePlayerAdd(player);
            if (player.IsSelf) (network.BattleInfomation!.CharacterShowId, SettlementSystem.Instance.BattleIOFocusPlayerRank) = (player.SkinID, i + 1);
        }
    }

    /// <param name="isOver">True when the viewer has not asked to leave. A notice then tells why the match is closed.</param>
    void TransToLobby(bool isOver = false)
    {
        LockstepManager.Instance?.EndBattleLogic();
        DravUIManager.Instance.SwitchToIntroScene(() =>
        {
            if (next is not null)
            {
                using MsgObject match = MsgObject.Create(OpCode.REP_ENTER_WATCH_TOC, next);
                OnEnterLive(match);
                return;
            }
            Startup();
            if (isOver) Util.CallMethod("SmallPopupCtrl", "Show", [StringMgr.GetStrByID(eStringTypeEnum.UI, PlayersLeft)]);
        });
        Forget();
    }
}
