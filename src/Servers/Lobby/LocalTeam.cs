using System.Collections.Generic;
using DravNet;

namespace DravGame;

/// <summary>Players who search for matches together. The first member is the leader.</summary>
sealed class LocalTeam(string key, LocalPlayer leader, int map)
{
    public const int Most = 3;

    public string Key => key;
    public int Map { get; set; } = map;
    public List<LocalPlayer> Members { get; } = [leader];
    public LocalPlayer Leader => Members[0];

    /// <summary>Players whom the leader has removed, or a member has blocked. They still know the team's key, but need a new invitation.</summary>
    public HashSet<LocalPlayer> SentOut { get; } = [];

    public pb_team Info
    {
        get
        {
            var info = new pb_team { teamkey = key, leader_id = Leader.Id, map_id = Map };
            info.members.AddRange(Members.ConvertAll(InfoOf));
            return info;
        }
    }

    public static pb_team_member InfoOf(LocalPlayer player) =>
        new() { player_id = player.Id, name = player.Name, facelook = player.Record.Face, state = (int)player.State };

    public void Send<T>(OpCode code, T message) => Members.ForEach(member => member.Send(code, message));
}
