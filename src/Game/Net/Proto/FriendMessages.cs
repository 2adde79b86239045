/*
 * Defines the protobuf-net records for friends, blocked and muted players, chat and reports.
 * get_friend_list_toc brings the four lists together, and the smaller messages then carry single
 * changes, so a client can keep its lists current without loading them again. An addition brings
 * the whole entry to show, while a removal needs just the number of the player. Member numbers are
 * the wire contract and must stay as they are. IsRequired makes zero and false go out as values
 * instead of being left out.
 */
using System.Collections.Generic;
using System.ComponentModel;
using ProtoBuf;

namespace DravNet;

// Messages about friends, blocked and muted players, chat and reports of players.

[ProtoContract]
public sealed class pb_friend : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string name { get; set; }
    /// <summary>
    /// Takes number 3, which moves facelook and level to 4 and 5; in the entries for requests,
    /// blocked and muted players they are 3 and 4.
    /// </summary>
    [ProtoMember(3, IsRequired = true)] public string nickname { get; set; } // remark set by the owner
    [ProtoMember(4, IsRequired = true)] public int facelook { get; set; }
    [ProtoMember(5, IsRequired = true)] public int level { get; set; }
    [ProtoMember(6, IsRequired = true)] public int state { get; set; }
    [ProtoMember(7, IsRequired = true)] public int tag { get; set; }
}

/// <summary>
/// Requests, blocked and muted players have the same four fields under the same numbers, but as
/// separate types. C# cannot convert one into another, and a field added to one has to be added to
/// the others by hand.
/// </summary>
[ProtoContract]
public sealed class pb_friend_request : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string name { get; set; }
    [ProtoMember(3, IsRequired = true)] public int facelook { get; set; }
    [ProtoMember(4, IsRequired = true)] public int level { get; set; }
}

[ProtoContract]
public sealed class pb_blacklist_player : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string name { get; set; }
    [ProtoMember(3, IsRequired = true)] public int facelook { get; set; }
    [ProtoMember(4, IsRequired = true)] public int level { get; set; }
}

/// <summary>A player whose chat messages are muted.</summary>
[ProtoContract]
public sealed class pb_screen_player : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string name { get; set; }
    [ProtoMember(3, IsRequired = true)] public int facelook { get; set; }
    [ProtoMember(4, IsRequired = true)] public int level { get; set; }
}

/// <summary>
/// The body is empty; the opcode alone is the request.
/// </summary>
[ProtoContract] public sealed class get_friend_list_tos : Extensible;

/// <summary>
/// A list without entries arrives as an empty list and not as null, because the initializers create
/// it before protobuf-net adds what it reads.
/// </summary>
[ProtoContract]
public sealed class get_friend_list_toc : Extensible
{
    [ProtoMember(1)] public List<pb_friend> friend_list { get; } = [];
    [ProtoMember(2)] public List<pb_friend_request> request_list { get; } = [];
    [ProtoMember(3)] public List<pb_blacklist_player> blacklist { get; } = [];
    [ProtoMember(4)] public List<pb_screen_player> screen_list { get; } = [];
}

[ProtoContract] public sealed class request_add_friend_tos : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }

/// <summary>
/// Brings name, picture and level with the request, so the receiver can show a player who is not in
/// any of its lists.
/// </summary>
[ProtoContract]
public sealed class receive_friend_request_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public pb_friend_request request { get; set; }
}

[ProtoContract]
public sealed class reply_friend_request_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    /// <summary>
    /// A refusal is written as an explicit false, since the field is required.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public bool is_agree { get; set; }
}

[ProtoContract]
public sealed class reply_friend_request_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public bool is_agree { get; set; }
}

/// <summary>
/// Also carries the name, so the answer can be shown without a lookup. That makes is_agree number 3
/// here, but 2 in reply_friend_request_toc.
/// </summary>
[ProtoContract]
public sealed class reply_add_friend_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string name { get; set; }
    [ProtoMember(3, IsRequired = true)] public bool is_agree { get; set; }
}

/// <summary>
/// Carries the complete entry, ready to be added to friend_list.
/// </summary>
[ProtoContract] public sealed class add_friend_toc : Extensible { [ProtoMember(1, IsRequired = true)] public pb_friend friend { get; set; } }
[ProtoContract] public sealed class invite_friend_join_team_tos : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }

[ProtoContract]
public sealed class receive_friend_join_team_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public pb_friend friend { get; set; }
    /// <summary>
    /// reply_friend_invite_join_team_tos does not send this key back, so a client that needs it
    /// after answering must keep it.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public string teamkey { get; set; }
}

[ProtoContract]
public sealed class reply_friend_invite_join_team_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long friend_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public bool is_agree { get; set; }
}

/// <summary>
/// Has no fields: its arrival is the whole answer, without a result or a reason.
/// </summary>
[ProtoContract] public sealed class reply_friend_invite_join_team_toc : Extensible;

[ProtoContract]
public sealed class set_friend_nickname_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long friend_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string nickname { get; set; }
}

/// <summary>
/// Repeats both values of the request, so the new remark can be entered from this message alone.
/// </summary>
[ProtoContract]
public sealed class set_friend_nickname_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long friend_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string nickname { get; set; }
}

[ProtoContract] public sealed class del_friend_tos : Extensible { [ProtoMember(1, IsRequired = true)] public long friend_id { get; set; } }
/// <summary>
/// The number is enough to find and remove the entry in friend_list.
/// </summary>
[ProtoContract] public sealed class del_friend_toc : Extensible { [ProtoMember(1, IsRequired = true)] public long friend_id { get; set; } }
[ProtoContract] public sealed class add_blacklist_tos : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }
/// <summary>
/// The request holds just a number; the answer adds the name, picture and level that the blacklist
/// shows.
/// </summary>
[ProtoContract] public sealed class add_blacklist_toc : Extensible { [ProtoMember(1, IsRequired = true)] public pb_blacklist_player player { get; set; } }
[ProtoContract] public sealed class del_blacklist_tos : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }
[ProtoContract] public sealed class del_blacklist_toc : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }
[ProtoContract] public sealed class add_screen_tos : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }
/// <summary>
/// Works like add_blacklist_toc but for screen_list. The two lists have separate messages, so
/// blocking a player does not by itself send a mute.
/// </summary>
[ProtoContract] public sealed class add_screen_toc : Extensible { [ProtoMember(1, IsRequired = true)] public pb_screen_player player { get; set; } }
[ProtoContract] public sealed class del_screen_tos : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }
[ProtoContract] public sealed class del_screen_toc : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }
[ProtoContract] public sealed class set_gam_flag_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int flag { get; set; } }
/// <summary>
/// A flag of 0 is still written, so clearing it reaches the reader as a value.
/// </summary>
[ProtoContract] public sealed class set_gam_flag_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int flag { get; set; } }
[ProtoContract] public sealed class search_player_tos : Extensible { [ProtoMember(1, IsRequired = true)] public string name { get; set; } }

/// <summary>
/// No field is required, so even an empty body is valid. It reads as player_id 0, an empty name and
/// zeros, which a reader should tell apart from a player that was found.
/// </summary>
[ProtoContract]
public sealed class search_player_toc : Extensible
{
    [ProtoMember(1)] public long player_id { get; set; }
    [ProtoMember(2), DefaultValue("")] public string name { get; set; } = "";
    [ProtoMember(3)] public int facelook { get; set; }
    [ProtoMember(4)] public int level { get; set; }
    [ProtoMember(5)] public int state { get; set; }
    [ProtoMember(6)] public int tag { get; set; }
}

/// <summary>
/// Travels inside a chat message, so the sender can be shown without asking for the player's data.
/// </summary>
[ProtoContract]
public sealed class pb_player_snapshot : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string name { get; set; }
    [ProtoMember(3, IsRequired = true)] public int facelook { get; set; }
    [ProtoMember(4, IsRequired = true)] public int level { get; set; }
}

[ProtoContract]
public sealed class chat_message_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int channel { get; set; } // channel number; 3 battle chat
    [ProtoMember(2, IsRequired = true)] public string message { get; set; }
}

[ProtoContract]
public sealed class chat_message_toc : Extensible
{
    /// <summary>
    /// May be null, so check it before reading the sender's name. As it takes number 1, channel and
    /// message are 2 and 3 here but 1 and 2 in chat_message_tos.
    /// </summary>
    [ProtoMember(1)] public pb_player_snapshot? player { get; set; }
    [ProtoMember(2, IsRequired = true)] public int channel { get; set; } // channel number; 4 announcement
    [ProtoMember(3, IsRequired = true)] public string message { get; set; }
}

/// <summary>Announcement to all players: the id of its text, and the words to insert.</summary>
[ProtoContract]
public sealed class system_broadcast_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int type { get; set; }
    [ProtoMember(2, IsRequired = true)] public int broadcastId { get; set; }
    /// <summary>
    /// The order is kept on the wire, so the words arrive as they were added; the sender must add
    /// them in the order the text expects.
    /// </summary>
    [ProtoMember(3)] public List<string> partial { get; } = [];
}

[ProtoContract]
public sealed class report_user_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long target_uid { get; set; }
    [ProtoMember(2, IsRequired = true)] public int abuse_type { get; set; }
    /// <summary>
    /// Left out when empty; the initializer then gives the reader an empty string rather than null.
    /// </summary>
    [ProtoMember(3), DefaultValue("")] public string text_content { get; set; } = "";
}

/// <summary>
/// Confirms the report without saying what came of it.
/// </summary>
[ProtoContract] public sealed class report_user_toc : Extensible;
