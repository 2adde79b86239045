/*
 * Defines the messages for custom rooms, teams and the search for opponents. In rooms and teams a
 * client first gets a full snapshot, as in join_room_toc or join_team_toc, and then small changes
 * that name one player or one new value. Such a change makes sense only when applied to the
 * snapshot already held, in the order of arrival. Match-making runs from start_match_tos through
 * start_match_verify_toc and the single confirmations to end_match_verify_toc. The types have no
 * logic, so the code that sends and handles them must keep these sequences.
 */
using System.Collections.Generic;
using System.ComponentModel;
using ProtoBuf;

namespace DravNet;

// Messages about custom rooms, teams and match-making.

[ProtoContract]
public sealed class pb_room_player : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string name { get; set; }
    [ProtoMember(3, IsRequired = true)] public int faction { get; set; }
    [ProtoMember(4, IsRequired = true)] public int slot { get; set; }
    [ProtoMember(5, IsRequired = true)] public int score { get; set; }
    [ProtoMember(6, IsRequired = true)] public int facelook { get; set; }
}

[ProtoContract]
public sealed class pb_room : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string roomkey { get; set; }
    [ProtoMember(2, IsRequired = true)] public int map_id { get; set; }
    [ProtoMember(3, IsRequired = true)] public long room_leader_id { get; set; }
    [ProtoMember(4)] public List<pb_room_player> players { get; } = [];
    /// <summary>
    /// Spectators use the same record as players, so faction and slot are still written for them.
    /// Which list an entry is in decides its role, not those two values.
    /// </summary>
    [ProtoMember(5)] public List<pb_room_player> audiences { get; } = [];
}

[ProtoContract] public sealed class create_room_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int map_id { get; set; } }

/// <summary>
/// Has no leader and no player list, unlike join_room_toc, so the receiver must build the rest of
/// the room's state itself.
/// </summary>
[ProtoContract]
public sealed class create_room_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string roomkey { get; set; }
    [ProtoMember(2, IsRequired = true)] public int map_id { get; set; }
}

/// <summary>
/// Repeats the fields of pb_room under the same numbers 1 to 5 instead of nesting it. A field added
/// to one does not appear in the other, so change both together.
/// </summary>
[ProtoContract]
public sealed class join_room_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string roomkey { get; set; }
    [ProtoMember(2, IsRequired = true)] public int map_id { get; set; }
    [ProtoMember(3, IsRequired = true)] public long room_leader_id { get; set; }
    [ProtoMember(4)] public List<pb_room_player> players { get; } = [];
    [ProtoMember(5)] public List<pb_room_player> audiences { get; } = [];
}

[ProtoContract] public sealed class notify_audience_join_toc : Extensible { [ProtoMember(1, IsRequired = true)] public pb_room_player audience { get; set; } }
[ProtoContract] public sealed class notify_leave_room_toc : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }
[ProtoContract] public sealed class notify_change_room_leader_toc : Extensible { [ProtoMember(1, IsRequired = true)] public long room_leader_id { get; set; } }
[ProtoContract] public sealed class change_room_map_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int map_id { get; set; } }
[ProtoContract] public sealed class notify_change_room_map_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int map_id { get; set; } }

[ProtoContract]
public sealed class choose_faction_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int faction { get; set; }
    [ProtoMember(2, IsRequired = true)] public int slot { get; set; } // seat in the camp
}

/// <summary>
/// Adds the player_id that the request lacks, so a receiver can move the right player to the new
/// faction and slot.
/// </summary>
[ProtoContract]
public sealed class choose_faction_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int faction { get; set; }
    [ProtoMember(3, IsRequired = true)] public int slot { get; set; }
}

[ProtoContract] public sealed class become_audience_tos : Extensible;
/// <summary>
/// Gives only the id. The receiver has to find that player in its own copy of the room and move the
/// entry from players to audiences.
/// </summary>
[ProtoContract] public sealed class become_audience_toc : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }

/// <summary>Request of the leader to start the match of a room.</summary>
[ProtoContract]
public sealed class start_tournament_tos : Extensible
{
    /// <summary>
    /// Not required, so mode 0 leaves no bytes and reads back as 0, the same as a mode that was not
    /// set.
    /// </summary>
    [ProtoMember(1)] public int flag { get; set; } // room mode
    [ProtoMember(2)] public int v1 { get; set; } // count, set only for mode 1
    [ProtoMember(3)] public int v2 { get; set; }
    [ProtoMember(4)] public int v3 { get; set; }
}

[ProtoContract] public sealed class start_tournament_toc : Extensible { [ProtoMember(1, IsRequired = true)] public pb_battle battle_info { get; set; } }
[ProtoContract] public sealed class leave_room_tos : Extensible;
[ProtoContract] public sealed class leave_room_toc : Extensible;
[ProtoContract] public sealed class dismiss_room_tos : Extensible;
[ProtoContract] public sealed class dismiss_room_toc : Extensible;
[ProtoContract] public sealed class add_robot_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int camp { get; set; } } // camp, from 1
/// <summary>
/// Names a camp but no slot or robot, so the sender cannot choose which robot of that camp goes.
/// </summary>
[ProtoContract] public sealed class del_robot_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int camp { get; set; } } // camp, from 1

[ProtoContract]
public sealed class pb_team_member : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string name { get; set; }
    [ProtoMember(3, IsRequired = true)] public int facelook { get; set; }
    [ProtoMember(4, IsRequired = true)] public int score { get; set; }
    [ProtoMember(5, IsRequired = true)] public int state { get; set; }
    [ProtoMember(6, IsRequired = true)] public int star { get; set; } // rank level
}

/// <summary>
/// The full state of a team. It is nested in the replies to creating, searching and joining, so a
/// new field here reaches all three.
/// </summary>
[ProtoContract]
public sealed class pb_team : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string teamkey { get; set; }
    [ProtoMember(2, IsRequired = true)] public long leader_id { get; set; }
    [ProtoMember(3, IsRequired = true)] public int map_id { get; set; }
    [ProtoMember(4)] public List<pb_team_member> members { get; } = [];
}

[ProtoContract] public sealed class create_team_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int map_id { get; set; } }
[ProtoContract] public sealed class create_team_toc : Extensible { [ProtoMember(1, IsRequired = true)] public pb_team team_info { get; set; } }
[ProtoContract] public sealed class search_team_tos : Extensible { [ProtoMember(1, IsRequired = true)] public string teamkey { get; set; } }
/// <summary>
/// Nullable, unlike the team in create_team_toc and join_team_toc: a search can be answered without
/// a team, so test for null before reading it.
/// </summary>
[ProtoContract] public sealed class search_team_toc : Extensible { [ProtoMember(1)] public pb_team? team_info { get; set; } }
[ProtoContract] public sealed class join_team_tos : Extensible { [ProtoMember(1, IsRequired = true)] public string teamkey { get; set; } }
[ProtoContract] public sealed class join_team_toc : Extensible { [ProtoMember(1, IsRequired = true)] public pb_team team_info { get; set; } }
/// <summary>
/// Brings only the new member, to be added to the members of the team already held.
/// </summary>
[ProtoContract] public sealed class notify_join_team_toc : Extensible { [ProtoMember(1, IsRequired = true)] public pb_team_member member { get; set; } }
[ProtoContract] public sealed class leave_team_tos : Extensible;
[ProtoContract] public sealed class leave_team_toc : Extensible;
[ProtoContract] public sealed class notify_leave_team_toc : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }
[ProtoContract] public sealed class notify_change_team_leader_toc : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }
[ProtoContract] public sealed class remove_team_member_tos : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }
/// <summary>
/// Has the same bytes as notify_leave_team_toc and notify_change_team_leader_toc for the same
/// player, so only the message type tells a removal from a departure or a new leader.
/// </summary>
[ProtoContract] public sealed class remove_team_member_toc : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }

[ProtoContract]
public sealed class update_team_member_state_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    /// <summary>
    /// Replaces the state of one pb_team_member; the other values of that member stay as they were.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int state { get; set; }
}

[ProtoContract]
public sealed class pb_match_player : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string name { get; set; }
    [ProtoMember(3, IsRequired = true)] public int facelook { get; set; }
    [ProtoMember(4, IsRequired = true)] public bool prepare { get; set; }
    [ProtoMember(5, IsRequired = true)] public int camp { get; set; }
}

/// <summary>
/// Has the same fields and numbers as start_match_verify_toc, so a change to one layout has to be
/// repeated in the other.
/// </summary>
[ProtoContract]
public sealed class pb_match_verify : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int map_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int match_flag { get; set; }
    [ProtoMember(3, IsRequired = true)] public int verify_time { get; set; }
    [ProtoMember(4)] public List<pb_match_player> player_list { get; } = [];
}

[ProtoContract]
public sealed class start_match_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int type { get; set; }
    [ProtoMember(2, IsRequired = true)] public int flag { get; set; }
}

[ProtoContract]
public sealed class start_match_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int type { get; set; }
    [ProtoMember(2)] public int match_state { get; set; }
}

[ProtoContract] public sealed class cancel_match_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int type { get; set; } }

[ProtoContract]
public sealed class cancel_match_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int type { get; set; }
    /// <summary>
    /// Left out when 0, so 0 has to be read as no player named and not as an id.
    /// </summary>
    [ProtoMember(2)] public long player_id { get; set; }
    /// <summary>
    /// protobuf-net skips a value equal to DefaultValue, and the reader then keeps the initial
    /// value. The two must therefore stay the same: with another initialiser, a sent empty name
    /// would be read as that text.
    /// </summary>
    [ProtoMember(3), DefaultValue("")] public string player_name { get; set; } = "";
}

/// <summary>Tells a player that a match was found, which each of its players must confirm.</summary>
[ProtoContract]
public sealed class start_match_verify_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int map_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int match_flag { get; set; }
    [ProtoMember(3, IsRequired = true)] public int verify_time { get; set; }
    [ProtoMember(4)] public List<pb_match_player> player_list { get; } = [];
}

[ProtoContract] public sealed class match_verify_tos : Extensible;
/// <summary>
/// Reports one confirmation. With five players in player_list, the receiver finds the row with this
/// id and marks only that one as ready.
/// </summary>
[ProtoContract] public sealed class match_verify_toc : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }

[ProtoContract]
public sealed class end_match_verify_toc : Extensible
{
    /// <summary>
    /// Required, so a failed confirmation is sent as an explicit false.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public bool result { get; set; } // true: all confirmed
    [ProtoMember(2)] public int map_id { get; set; }
}

/// <summary>
/// Groups robots by hero: two robots of one hero and one of another make two entries, with counts 2
/// and 1. The total is the sum of the counts, not the length of the list.
/// </summary>
[ProtoContract]
public sealed class pb_character_robot : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; } // hero of the robots
    [ProtoMember(2, IsRequired = true)] public int count { get; set; } // number of robots
}

[ProtoContract] public sealed class stand_alone_tos : Extensible;

/// <summary>Match for beginners that the client plays offline.</summary>
[ProtoContract]
public sealed class stand_alone_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int map_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int battle_count { get; set; }
    [ProtoMember(3)] public List<pb_character_robot> robots { get; } = [];
}

[ProtoContract]
public sealed class match_info_toc : Extensible
{
    /// <summary>
    /// The count applies to this type only, so a receiver that follows several types must keep
    /// their counts apart.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int type { get; set; }
    [ProtoMember(2, IsRequired = true)] public int count { get; set; }
}
