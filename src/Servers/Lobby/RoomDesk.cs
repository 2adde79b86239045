using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Security.Cryptography;
using DravNet;

namespace DravGame;

/// <summary>Manages rooms for matches among players who know a code. The leader chooses the map, adds computer heroes and starts the match.</summary>
sealed class RoomDesk : Desk
{
    public const int ComputerName = 10299;

    const int Codes = 10000, MostGuests = 40, Pair = 2;

    readonly Dictionary<string, LocalRoom> rooms = [];

    public RoomDesk(LocalLobby lobby) : base(lobby)
    {
        On<create_room_tos>(OpCode.REQ_CREATE_ROOM_TOS, (player, wish) => Open(player, wish.map_id));
        On<choose_faction_tos>(OpCode.REQ_CHOOSE_FACTION_TOS, static (player, wish) => Sit(player, (wish.faction, wish.slot)));
        On<become_audience_tos>(OpCode.REQ_BECOME_AUDIENCE_TOS, static (player, _) =>
        {
            if (player.Room is not { } room) return;
            Stand(player, room);
            room.Match?.Show(player);
        });
        On<leave_room_tos>(OpCode.REQ_LEAVE_ROOM_TOS, (player, _) => Leave(player));
        OnLeader<dismiss_room_tos>(OpCode.REQ_DISMISS_ROOM_TOS, (room, _) =>
        {
            LocalPlayer leader = room.Leader;
            foreach (LocalPlayer player in room.Players.ToArray())
            {
                Leave(player);
                // The notice would cover the match of those who are still playing, or their choice of a hero.
                if (player != leader && player is { State: PlayerState.InLobby, Match: null }) player.Refuse(Refusal.RoomIsClosed);
            }
        });
        OnLeader<change_room_map_tos>(OpCode.REQ_CHANGE_ROOM_MAP_TOS, static (room, wish) =>
        {
            if (MapOf(wish.map_id) is { } map && map != room.Map) Change(room, map);
        });
        OnLeader<add_robot_tos>(OpCode.REQ_ADD_ROBOT_TOS, static (room, wish) => AddComputer(room, wish.camp));
        OnLeader<del_robot_tos>(OpCode.REQ_DEL_ROBOT_TOS, static (room, wish) =>
        {
            // A computer hero for whom the chosen team had no free seat sits in another one.
            if ((room.Guests.FindLast(guest => guest.Player is null && room.TeamOf(guest) == wish.camp)
                ?? room.Guests.FindLast(static guest => guest.Player is null)) is { } computer) Remove(room, computer);
        });
        OnLeader<start_tournament_tos>(OpCode.REQ_START_TOURNAMENT_TOS, Begin);
        lobby.Freed += Leave;
    }

    /// <summary>Raised when a match starts in a room, with the camp of each player. A null player is a computer hero.</summary>
    public event Action<LocalRoom, List<(LocalPlayer? Player, int Camp)>>? Started;

    /// <summary>
    /// Adds the player to the room with this key; false when there is none. The player gets a free seat, and watches a match that is running.
    /// </summary>
    public bool TryJoin(LocalPlayer player, string key)
    {
        if (!rooms.TryGetValue(key, out LocalRoom? room)) return false;
        if (player.Room is null)
        {
            if (room.Guests.Count >= MostGuests)
            {
                player.Refuse(Refusal.TeamFull);
                return true;
            }
            Lobby.Free(player);
            var guest = new LocalRoom.Guest(player, player.Id);
            room.Send(OpCode.REP_NOTIFY_AUDIENCE_JOIN_TOC, new notify_audience_join_toc { audience = guest.Info });
            room.Guests.Add(guest);
            player.Room = room;
            Sit(player, room.FreeSeats(room.EmptiestTeam).FirstOrDefault());
            // Clients show a new player only when they hear of the player's seat, or that the player watches.
            if (guest.Camp == 0) Stand(player, room);
            Show(player, room);
            room.Match?.Show(player);
        }
        else Show(player, room);
        return true;
    }

    /// <summary>Takes the player out of their room. When the leader leaves, another player becomes the leader.</summary>
    public void Leave(LocalPlayer player)
    {
        if (player.Room is not { } room) return;
        room.Guests.RemoveAll(guest => guest.Player == player);
        player.Room = null;
        player.Send(OpCode.REP_LEAVE_ROOM_TOC, new leave_room_toc());
        if (room.Players.FirstOrDefault() is not { } next)
        {
            rooms.Remove(room.Key);
            return;
        }
        room.Send(OpCode.REP_NOTIFY_LEAVE_ROOM_TOC, new notify_leave_room_toc { player_id = player.Id });
        if (room.Leader != player) return;
        room.Leader = next;
        room.Send(OpCode.REP_NOTIFY_CHANGE_ROOM_LEADER_TOC, new notify_change_room_leader_toc { room_leader_id = next.Id });
    }

    void OnLeader<T>(OpCode request, Action<LocalRoom, T> answer) => On<T>(request, (player, wish) =>
    {
        // After a double click on the button that closes the room, the second request comes from a player without a room.
        if (player.Room is not { } room) return;
        if (room.Leader == player) answer(room, wish);
        else player.Refuse(Refusal.OnlyTheLeader);
    });

    static TableMap? MapOf(int id) => TableMapScriptable.Get()?.GetData(id) is { isOpen: true } map ? map : null;

    void Open(LocalPlayer player, int mapId)
    {
        if (player.Room is null)
        {
            TableMap? map = MapOf(mapId) ?? TableMapScriptable.Get()?.GetAllData().Values.FirstOrDefault(static map => map.isOpen);
            if (!player.IsFree || map is null || rooms.Count >= Codes / 2)
            {
                player.Refuse(Refusal.Busy);
                return;
            }
            Lobby.Free(player);
            string key;
            do key = RandomNumberGenerator.GetInt32(Codes).ToString("D4", CultureInfo.InvariantCulture);
            while (rooms.ContainsKey(key));
            rooms[key] = player.Room = new LocalRoom(key, player, map);
            (player.Room.Guests[0].Camp, player.Room.Guests[0].Slot) = (1, 1);
        }
        player.Send(OpCode.REP_CREATE_ROOM_TOC, new create_room_toc { roomkey = player.Room.Key, map_id = player.Room.Map.ID });
        Show(player, player.Room);
    }

    public static void Show(LocalPlayer player, LocalRoom room)
    {
        pb_room now = room.Info;
        var info = new join_room_toc { roomkey = now.roomkey, map_id = now.map_id, room_leader_id = now.room_leader_id };
        info.players.AddRange(now.players);
        info.audiences.AddRange(now.audiences);
        player.Send(OpCode.REP_JOIN_ROOM_TOC, info);
    }

    static void Sit(LocalPlayer player, (int Camp, int Slot) seat)
    {
        var (camp, slot) = seat;
        if (player.Room is not { } room || camp < 1 || camp > room.Camps || slot < 1 || slot > room.SeatsPerCamp || room.IsTaken(camp, slot)) return;
        LocalRoom.Guest guest = room.Find(player)!;
        (guest.Camp, guest.Slot) = (camp, slot);
        room.Send(OpCode.REP_CHOOSE_FACTION_TOC, new choose_faction_toc { player_id = guest.Id, faction = camp, slot = slot });
    }

    static void Stand(LocalPlayer player, LocalRoom room)
    {
        room.Find(player)!.Stand();
        room.Send(OpCode.REP_BECOME_AUDIENCE_TOC, new become_audience_toc { player_id = player.Id });
    }

    /// <summary>
    /// Changes the map of a room. Seated players get a new seat, in their last team if it has one free. Then computer heroes do, as far as there are seats.
    /// </summary>
    static void Change(LocalRoom room, TableMap map)
    {
        if (room.Teams > 1)
            foreach (LocalRoom.Guest guest in room.Seated) guest.LastTeam = room.TeamOf(guest);
        LocalRoom.Guest[] computers = [.. room.Guests.Where(static guest => guest.Player is null)];
        foreach (LocalRoom.Guest computer in computers) Remove(room, computer);
        LocalRoom.Guest[] seated = [.. room.Seated];
        room.Map = map;
        room.Guests.ForEach(static guest => guest.Stand());
        room.Send(OpCode.REP_NOTIFY_CHANGE_ROOM_MAP_TOC, new notify_change_room_map_toc { map_id = map.ID });
        foreach (LocalRoom.Guest guest in seated)
        {
            int own = TeamFor(guest);
            IEnumerable<int> teams = Enumerable.Range(1, room.Teams).OrderByDescending(team => team == own);
            Sit(guest.Player!, teams.SelectMany(room.FreeSeats).FirstOrDefault());
        }
        foreach (LocalRoom.Guest computer in computers.Take(room.Camps * room.SeatsPerCamp - room.Seated.Count())) AddComputer(room, TeamFor(computer));

        // The new map may have fewer teams than the last one.
        int TeamFor(LocalRoom.Guest guest) => guest.LastTeam > 0 && guest.LastTeam <= room.Teams ? guest.LastTeam : room.EmptiestTeam;
    }

    static void Remove(LocalRoom room, LocalRoom.Guest computer)
    {
        room.Guests.Remove(computer);
        room.Send(OpCode.REP_NOTIFY_LEAVE_ROOM_TOC, new notify_leave_room_toc { player_id = computer.Id });
    }

    /// <summary>Adds a computer hero to a team, or to the next one that has a free seat.</summary>
    static void AddComputer(LocalRoom room, int team)
    {
        (int, int)[] free = team < 1 || team > room.Teams ? [] : Enumerable.Range(team - 1, room.Teams)
            .Select(place => room.FreeSeats(place % room.Teams + 1).ToArray()).FirstOrDefault(static seats => seats.Length > 0) ?? [];
        if (free.Length == 0)
        {
            room.Leader.Refuse(Refusal.NoPlaceLeft);
            return;
        }
        // Where each player fights alone, a computer hero gets the last free seat. The leader may still start a match of pairs, which neighbouring seats form:
        // players should then be paired with each other.
        var (camp, slot) = room.Teams == 1 ? free[^1] : free[0];
        LocalRoom.Guest computer = room.AddComputer(camp, slot);
        room.Send(OpCode.REP_NOTIFY_AUDIENCE_JOIN_TOC, new notify_audience_join_toc { audience = computer.Info });
        room.Send(OpCode.REP_CHOOSE_FACTION_TOC, new choose_faction_toc { player_id = computer.Id, faction = camp, slot = slot });
    }

    void Begin(LocalRoom room, start_tournament_tos wish)
    {
        // Players who are away keep their seats for a while, but do not play, and may still be in a match of their own.
        LocalRoom.Guest[] seated = [.. room.Seated.Where(static guest => guest.Player is not { IsHere: false })
            .OrderBy(static guest => guest.Player is null).ThenBy(static guest => guest.Slot)];
        if (seated is not [{ Player: not null }, ..])
        {
            room.Leader.Refuse(Refusal.NobodySeated);
            return;
        }
        if (room.Players.Any(static player => player is { IsHere: true, Match: not null }))
        {
            // A leader who is in the running match has only clicked the start button twice, which is no error.
            if (room.Leader.Match is null) room.Leader.Refuse(Refusal.RoomIsPlaying);
            return;
        }
        // In modes of all against all, the map or the leader may want small camps: they are formed by players in neighbouring seats.
        int size = Math.Max(room.Map.MaxPlayerPerCamp, wish.flag == 1 ? Pair : 1);
        List<(LocalPlayer? Player, int Camp)> fighters = [.. seated.Select(guest => (guest.Player, room.IsForAll ? (guest.Slot - 1) / size + 1 : guest.Camp))];
        if (fighters.TrueForAll(fighter => fighter.Camp == fighters[0].Camp)) room.Leader.Refuse(Refusal.NobodyToPlayAgainst);
        else Started?.Invoke(room, fighters);
    }
}
