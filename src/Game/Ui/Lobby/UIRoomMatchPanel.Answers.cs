using System;
using DravNet;

namespace DravGame;

// What the game server says about the room, while the panel is shown.
public sealed partial class UIRoomMatchPanel
{
    (OpCode Code, MsgDispatcher.MsgCallback Handler)[] Answers =>
    [
        (OpCode.REP_NOTIFY_CHANGE_ROOM_LEADER_TOC, OnLeader),
        (OpCode.REP_NOTIFY_CHANGE_ROOM_MAP_TOC, OnMap),
        (OpCode.REP_CHOOSE_FACTION_TOC, OnSeat),
        (OpCode.REP_BECOME_AUDIENCE_TOC, OnAudience),
    ];

    void OnLeader(MsgObject message)
    {
        long leader = ProtoUtil.DeserializeProto<notify_change_room_leader_toc>(message).room_leader_id;
        if (Network.GetRoomPlayer(leader) is not null) Room!.RoomLeaderId = leader;
        ShowSeats(Network.LevelID);
        OnRefreshPanel();
    }

    void OnMap(MsgObject message)
    {
        int map = ProtoUtil.DeserializeProto<notify_change_room_map_toc>(message).map_id;
        Network.LevelID = map;
        if (Room is { } room) room.RoomMapId = map;
        OnChangeMapId();
    }

    void OnSeat(MsgObject message)
    {
        var seat = ProtoUtil.DeserializeProto<choose_faction_toc>(message);
        Seat(seat.player_id, seat.faction, seat.slot);
    }

    void OnAudience(MsgObject message) => Seat(ProtoUtil.DeserializeProto<become_audience_toc>(message).player_id, 0, 0);

    /// <summary>Nothing for somebody who is no member.</summary>
    void Seat(long id, int camp, int slot)
    {
        if (Network.GetRoomPlayer(id) is not { } player) return;
        (player.Camp, player.CampSlot) = (camp, slot);
        if (Network.MainSocketPlayer is { } me && me.playerID == id) (me.faction, me.slot) = (camp, slot);
        OnRefreshPanel();
    }

    /// <summary>Everybody has to sit down anew.</summary>
    void OnChangeMapId()
    {
        DropDown_Level.SetQuietly(Math.Max(0, mapIdList.IndexOf(Network.LevelID)));
        ShowSeats(Network.LevelID);
        foreach (DravRoomPlayer player in Room?.RoomMemInfoList ?? []) (player.Camp, player.CampSlot) = (0, 0);
        if (Network.MainSocketPlayer is { } me) (me.faction, me.slot) = (0, 0);
        ShowTeams(TeamsOf(Network.LevelID));
        OnRefreshPanel();
    }
}
