using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>A room for a match among players who know its code. Players without a seat watch.</summary>
sealed class LocalRoom(string key, LocalPlayer leader, TableMap map)
{
    const int FirstComputer = 1000;

    /// <summary>Face of computer heroes, which players cannot choose.</summary>
    const int ComputerFace = 13;

    int lastComputer = FirstComputer;

    public string Key => key;
    public LocalPlayer Leader { get; set; } = leader;

    public TableMap Map { get; set; } = map;

    /// <summary>The last match that was started in this room; null before the first.</summary>
    public LocalMatch? Match { get; set; }

    public List<Guest> Guests { get; } = [new Guest(leader, leader.Id)];
    public IEnumerable<LocalPlayer> Players => Guests.Select(static guest => guest.Player).OfType<LocalPlayer>();
    public IEnumerable<Guest> Seated => Guests.Where(static guest => guest.Camp > 0);

    /// <summary>Number of camps that the room shows. In modes of all against all it is a single camp with all seats.</summary>
    public int Camps => IsForAll ? 1 : Map.CampCount;

    public int SeatsPerCamp => IsForAll ? Map.CampCount * Map.MaxPlayerPerCamp : Map.MaxPlayerPerCamp;

    public bool IsForAll => (LevelMode)Map.Type is LevelMode.IO or LevelMode.Survival;

    public pb_room Info
    {
        get
        {
            var info = new pb_room { roomkey = key, map_id = Map.ID, room_leader_id = Leader.Id };
            info.players.AddRange(Seated.Select(static guest => guest.Info));
            info.audiences.AddRange(Guests.Where(static guest => guest.Camp == 0).Select(static guest => guest.Info));
            return info;
        }
    }

    public Guest? Find(LocalPlayer player) => Guests.Find(guest => guest.Player == player);

    /// <summary>Number of teams among which computer heroes are spread: that of the map's camps, or 1 where each player fights alone.</summary>
    public int Teams => IsForAll && Map.MaxPlayerPerCamp == 1 ? 1 : Map.CampCount;

    int TeamSize => Camps * SeatsPerCamp / Teams;

    /// <summary>Returns the team, from 1, of a player or computer hero with a seat.</summary>
    public int TeamOf(Guest guest) => ((guest.Camp - 1) * SeatsPerCamp + guest.Slot - 1) / TeamSize + 1;

    /// <summary>The team in which the next player who enters the room gets a seat.</summary>
    public int EmptiestTeam => Enumerable.Range(1, Teams).MinBy(team => Seated.Count(guest => TeamOf(guest) == team));

    public bool IsTaken(int camp, int slot) => Guests.Exists(guest => guest.Camp == camp && guest.Slot == slot);

    /// <summary>Returns the free seats of a team. Camps, and the seats in a camp, are numbered from 1.</summary>
    public IEnumerable<(int Camp, int Slot)> FreeSeats(int team) => Enumerable.Range((team - 1) * TeamSize, TeamSize)
        .Select(seat => (seat / SeatsPerCamp + 1, seat % SeatsPerCamp + 1)).Where(seat => !IsTaken(seat.Item1, seat.Item2));

    public Guest AddComputer(int camp, int slot)
    {
        var computer = new Guest(null, ++lastComputer) { Camp = camp, Slot = slot };
        Guests.Add(computer);
        return computer;
    }

    public void Send<T>(OpCode code, T message)
    {
        foreach (LocalPlayer player in Players) player.Send(code, message);
    }

    /// <param name="player">Null for a computer hero.</param>
    public sealed class Guest(LocalPlayer? player, long id)
    {
        public LocalPlayer? Player => player;
        public long Id => id;

        /// <summary>Number of the camp in which the player or computer hero sits, from 1; 0 for a player who watches.</summary>
        public int Camp;

        /// <summary>Number of the seat in the camp, from 1; 0 for a player who watches.</summary>
        public int Slot;

        /// <summary>The guest's team before the last change from a map with several teams; 0 for none.</summary>
        public int LastTeam;

        public pb_room_player Info => new()
        {
            player_id = id,
            name = player?.Name ?? StringMgr.GetStrByID(eStringTypeEnum.UI, RoomDesk.ComputerName),
            facelook = player?.Record.Face ?? ComputerFace,
            faction = Camp,
            slot = Slot,
        };

        public void Stand() => (Camp, Slot) = (0, 0);
    }
}
