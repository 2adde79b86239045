using System;
using DravNet;

namespace DravGame;

// Handles what the game server reports about the room while the panel is shown.
public sealed partial class UIRoomMatchPanel
{
    Route[] Routes => field ??=
    [
        Route.On<notify_change_room_leader_toc>(OnLeader),
        Route.On<notify_change_room_map_toc>(OnMap),
        Route.On<choose_faction_toc>(seat => Seat(seat.player_id, seat.faction, seat.slot)),
        Route.On<become_audience_toc>(guest => Seat(guest.player_id, 0, 0)),
    ];

    void OnLeader(notify_change_room_leader_toc news)
    {
        if (Network.GetRoomPlayer(news.room_leader_id) is not null) Room!.RoomLeaderId = news.room_leader_id;
        ShowSeats(Network.LevelID);
        OnRefreshPanel();
    }

    void OnMap(notify_change_room_map_toc news)
    {
        Network.LevelID = news.map_id;
        if (Room is { } room) room.RoomMapId = news.map_id;
        OnChangeMapId();
    }

    /// <summary>Stores a player's seat in the room; team 0 for a spectator. Does nothing for a player who is not in the room.</summary>
    void Seat(long id, int camp, int slot)
    {
        if (Network.GetRoomPlayer(id) is not { } player) return;
        (player.Camp, player.CampSlot) = (camp, slot);
        if (Network.MainSocketPlayer is { } me && me.playerID == id)
        {
            (me.faction, me.slot) = (camp, slot);
            ChooseOpponents();
        }
        OnRefreshPanel();
    }

    /// <summary>Shows the seats of the room for a new map. All players lose their seats.</summary>
    void OnChangeMapId()
    {
        foreach (DravRoomPlayer player in Room?.RoomMemInfoList ?? []) (player.Camp, player.CampSlot) = (0, 0);
        if (Network.MainSocketPlayer is { } me) (me.faction, me.slot) = (0, 0);
        ShowMap();
        OnRefreshPanel();
    }

    void ShowMap()
    {
        DropDown_Level.SetQuietly(Math.Max(0, mapIdList.IndexOf(Network.LevelID)));
        ShowSeats(Network.LevelID);
        ShowTeams(TeamsOf(Network.LevelID));
    }
}
