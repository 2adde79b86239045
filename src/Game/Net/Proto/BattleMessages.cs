/*
 * Defines the protobuf-net records with which a client enters, plays, leaves or watches a match.
 * The wire carries member numbers and not names, so changing a number or its type breaks peers and
 * stored replays. start_battle_toc joins the server to connect to (pb_battle) with the setup of
 * the match (pb_battle_params), and enter_watch_toc gives viewers the same pair. IsRequired makes
 * a number go out even when it is zero, but protobuf-net does not reject a message that lacks it.
 * Fields unknown to a record are kept by Extensible and written out again.
 */
using System.Collections.Generic;
using System.ComponentModel;
using ProtoBuf;

namespace DravNet;

// Messages for entering and leaving a match, for its battle server, and for watching.

[ProtoContract]
public sealed class pb_battle : Extensible
{
    /// <summary>
    /// Not required, as with the port and battle_id: a zero is left out on writing and reads back
    /// as 0, so a reader cannot tell zero from missing.
    /// </summary>
    [ProtoMember(1)] public int sessionid { get; set; } // reliable-UDP session id
    /// <summary>
    /// The initializer must equal the DefaultValue. An empty host is not written, and the reader
    /// gets it back just from the initializer.
    /// </summary>
    [ProtoMember(2), DefaultValue("")] public string ip { get; set; } = ""; // battle server host
    [ProtoMember(3)] public int port { get; set; } // battle server UDP port
    [ProtoMember(4)] public int battle_id { get; set; }
}

/// <summary>
/// PlayerInfo.Serialize fills this record and PlayerInfo.Deserialize reads it. A new field needs a
/// line in both besides its number here, or its value is lost without an error.
/// </summary>
[ProtoContract]
public sealed class pb_battle_player : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int index { get; set; }
    /// <summary>
    /// Number of a PlayerType. A new record holds 0, which names no type, until this is set.
    /// </summary>
    [ProtoMember(3, IsRequired = true)] public int type { get; set; }
    [ProtoMember(4, IsRequired = true)] public int facelook { get; set; }
    [ProtoMember(5, IsRequired = true)] public int camp { get; set; }
    [ProtoMember(6), DefaultValue("")] public string name { get; set; } = "";
    [ProtoMember(7, IsRequired = true)] public int character_id { get; set; }
    /// <summary>
    /// There is no setter: protobuf-net adds the numbers it reads to this list, and code that
    /// builds a message must add to it too. An empty list writes nothing and reads back as empty,
    /// not null.
    /// </summary>
    [ProtoMember(8)] public List<int> character_talent_list { get; } = [];
    [ProtoMember(9, IsRequired = true)] public int skin_id { get; set; }
    [ProtoMember(10, IsRequired = true)] public int rank_medal { get; set; }
    [ProtoMember(11, IsRequired = true)] public int revise_level { get; set; }
    [ProtoMember(12, IsRequired = true)] public int level { get; set; }
}

[ProtoContract]
public sealed class pb_battle_params : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int map_id { get; set; }
    /// <summary>
    /// In lockstep play the clients receive operations and compute the results themselves, so
    /// clients with different seeds would compute different matches and their checksums would no
    /// longer agree.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int random_seed { get; set; } // seed of the match random source
    [ProtoMember(3, IsRequired = true)] public int mode { get; set; }
    /// <summary>
    /// Entries arrive in the order they were added, but PlayerInfo sorts by the index within the
    /// entry and not by its place here.
    /// </summary>
    [ProtoMember(4)] public List<pb_battle_player> player_list { get; } = [];
    /// <summary>
    /// Fixes the speed of the match: 50 would mean 1000 / 50 = 20 frames per second.
    /// </summary>
    [ProtoMember(5, IsRequired = true)] public int frame_interval { get; set; } // milliseconds per logic frame
    /// <summary>
    /// Counted in frames, so the time between reports also depends on frame_interval: 20 frames of
    /// 50 ms make one report per second.
    /// </summary>
    [ProtoMember(6, IsRequired = true)] public int verify_interval { get; set; } // frames between checksum reports
    [ProtoMember(7, IsRequired = true)] public bool debug { get; set; }
}

/// <summary>
/// Being required, the 0 is still written: the body is the two bytes 08 00, not empty.
/// </summary>
[ProtoContract] public sealed class start_battle_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int port { get; set; } } // always 0

/// <summary>Data with which a match starts; also the header of replay files.</summary>
[ProtoContract]
public sealed class start_battle_toc : Extensible
{
    /// <summary>
    /// Unlike the lists, nested records have no initializer and stay null until they are read or
    /// set.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public pb_battle battle_info { get; set; }
    /// <summary>
    /// The @ just lets C# accept its keyword as a name; reflection sees the member as params.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public pb_battle_params @params { get; set; }
    [ProtoMember(3, IsRequired = true)] public int battle_count { get; set; }
}

/// <summary>
/// Holds one talent index, where pb_battle_player holds a list of talent numbers, so the two fields
/// are not interchangeable.
/// </summary>
[ProtoContract]
public sealed class pb_choose_character_player : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string name { get; set; }
    [ProtoMember(3, IsRequired = true)] public int facelook { get; set; }
    [ProtoMember(4, IsRequired = true)] public int camp { get; set; }
    [ProtoMember(5, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(6, IsRequired = true)] public int character_talent_index { get; set; }
    [ProtoMember(7, IsRequired = true)] public int character_skin_id { get; set; }
}

[ProtoContract]
public sealed class start_choose_character_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int map_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int surplus_time { get; set; }
    [ProtoMember(3)] public List<pb_choose_character_player> players { get; } = [];
    /// <summary>
    /// An empty list leaves no bytes in the message, so "nothing forbidden" and "list missing" read
    /// the same.
    /// </summary>
    [ProtoMember(4)] public List<int> forbid_character_ids { get; } = [];
}

/// <summary>
/// Names no player, whereas choose_character_toc puts player_id first and shifts the other numbers
/// by one: is_lock is 3 here and 4 there. The bytes of one therefore cannot be read as the other.
/// </summary>
[ProtoContract]
public sealed class choose_character_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int character_talent_index { get; set; }
    [ProtoMember(3, IsRequired = true)] public bool is_lock { get; set; }
    [ProtoMember(4, IsRequired = true)] public int character_skin_id { get; set; }
}

[ProtoContract]
public sealed class choose_character_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(3, IsRequired = true)] public int character_talent_index { get; set; }
    [ProtoMember(4, IsRequired = true)] public bool is_lock { get; set; }
    [ProtoMember(5, IsRequired = true)] public int character_skin_id { get; set; }
}

[ProtoContract]
public sealed class pb_loading_player : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string name { get; set; }
    [ProtoMember(3, IsRequired = true)] public int facelook { get; set; }
    [ProtoMember(4, IsRequired = true)] public int camp { get; set; }
    [ProtoMember(5, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(6, IsRequired = true)] public int rate_of_progress { get; set; }
    [ProtoMember(7, IsRequired = true)] public int character_skin_id { get; set; }
    /// <summary>
    /// Optional here though required in pb_battle_player; a missing medal reads as 0.
    /// </summary>
    [ProtoMember(8)] public int rank_medal { get; set; }
}

[ProtoContract]
public sealed class start_battle_loading_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int map_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int mode { get; set; }
    [ProtoMember(3)] public List<pb_loading_player> players { get; } = [];
}

[ProtoContract] public sealed class battle_loading_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int rate_of_progress { get; set; } }

/// <summary>
/// Adds to the progress of battle_loading_tos the player it belongs to, which is the key for
/// finding the entry in start_battle_loading_toc.
/// </summary>
[ProtoContract]
public sealed class battle_loading_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int rate_of_progress { get; set; }
}

[ProtoContract]
public sealed class enter_battle_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int frame_number { get; set; } // 0 on first entry; on reconnect the last frame held
}

/// <summary>
/// Comes before the pages of frames. If the client holds frames up to 120 and server_frame is 500,
/// it is 500 - 120 = 380 frames behind and catches up through total_page further messages.
/// </summary>
[ProtoContract]
public sealed class enter_battle_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int client_frame { get; set; }
    [ProtoMember(2, IsRequired = true)] public int server_frame { get; set; } // current frame
    [ProtoMember(3, IsRequired = true)] public int total_page { get; set; } // frame pages that follow
}

/// <summary>Unused record for <see cref="OpCode.REP_ENTER_BATTLE_FRAMES_TOC"/>: these messages contain pages of frames in binary form.</summary>
[ProtoContract]
public sealed class enter_battle_frames_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int client_frame { get; set; }
    [ProtoMember(2, IsRequired = true)] public int server_frame { get; set; }
    [ProtoMember(3, IsRequired = true)] public int cur_page { get; set; }
    [ProtoMember(4)] public List<lockstep_downlink_toc> frames { get; } = [];
}

/// <summary>
/// The list does not enforce the limit, so the sender must split longer requests: 45 missing frames
/// take three messages of 20, 20 and 5.
/// </summary>
[ProtoContract] public sealed class request_frame_tos : Extensible { [ProtoMember(1)] public List<int> frame_list { get; } = []; } // frame numbers, at most 20

[ProtoContract]
public sealed class network_delay_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int seq { get; set; }
    /// <summary>
    /// An int of milliseconds lasts about 24.8 days (2147483647 / 86400000) before it overflows.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int timestamp { get; set; } // ms since the UDP socket opened
}

/// <summary>
/// Has the same fields as the request. With the sent timestamp returned unchanged, one sent at 5000
/// and received at 5080 on the client's clock gives a round trip of 80 ms.
/// </summary>
[ProtoContract]
public sealed class network_delay_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int seq { get; set; }
    [ProtoMember(2, IsRequired = true)] public int timestamp { get; set; }
}

/// <summary>Unused record for <see cref="OpCode.REQ_LOCKSTEP_UPLINK_TOS"/>: these messages contain a player's operations in binary form.</summary>
[ProtoContract]
public sealed class lockstep_uplink_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int seq { get; set; }
    [ProtoMember(2, IsRequired = true)] public byte[] payload { get; set; }
    [ProtoMember(3, IsRequired = true)] public long timestamp { get; set; }
}

/// <summary>Unused record for a player's operation in a frame: frames are sent in binary form.</summary>
[ProtoContract]
public sealed class pb_operate : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int index { get; set; }
    [ProtoMember(2, IsRequired = true)] public byte[] payload { get; set; }
    [ProtoMember(3, IsRequired = true)] public long timestamp { get; set; }
}

/// <summary>Unused record for <see cref="OpCode.REP_LOCKSTEP_DOWNLINK_TOC"/>: these messages contain frames in binary form.</summary>
[ProtoContract]
public sealed class lockstep_downlink_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int frame_number { get; set; }
    [ProtoMember(2)] public List<pb_operate> frame_content { get; } = [];
}

[ProtoContract] public sealed class leave_battle_tos : Extensible { [ProtoMember(1, IsRequired = true)] public bool again { get; set; } }
[ProtoContract] public sealed class leave_battle_toc : Extensible { [ProtoMember(1, IsRequired = true)] public bool again { get; set; } }
/// <summary>
/// Has no fields, so its body is empty and the opcode alone carries the meaning.
/// </summary>
[ProtoContract] public sealed class quit_battle_tos : Extensible;

[ProtoContract]
public sealed class pb_battle_watch : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string name { get; set; }
    [ProtoMember(3, IsRequired = true)] public int mode { get; set; }
    [ProtoMember(4, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(5, IsRequired = true)] public int character_skin_id { get; set; }
    [ProtoMember(6, IsRequired = true)] public int rankpos_character { get; set; }
    [ProtoMember(7, IsRequired = true)] public int rankpos_team { get; set; }
    [ProtoMember(8, IsRequired = true)] public int rankpos_rankMedal { get; set; }
    [ProtoMember(9, IsRequired = true)] public int rankpos_io { get; set; }
    [ProtoMember(10, IsRequired = true)] public int rankpos_ob { get; set; }
    [ProtoMember(11, IsRequired = true)] public int watch_player_count { get; set; }
}

[ProtoContract]
public sealed class get_watch_list_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int type { get; set; }
    [ProtoMember(2, IsRequired = true)] public int mode { get; set; }
}

/// <summary>
/// Repeats type and mode of the request, so that a reader can tell which request a list belongs to.
/// </summary>
[ProtoContract]
public sealed class get_watch_list_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int type { get; set; }
    [ProtoMember(2, IsRequired = true)] public int mode { get; set; }
    [ProtoMember(3)] public List<pb_battle_watch> list { get; } = [];
}

[ProtoContract] public sealed class allocate_watch_server_tos : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }
[ProtoContract] public sealed class allocate_watch_server_toc : Extensible { [ProtoMember(1, IsRequired = true)] public bool result { get; set; } }
/// <summary>
/// Names no player, so the match to watch has to be known already, from the player_id in
/// allocate_watch_server_tos.
/// </summary>
[ProtoContract] public sealed class enter_watch_tos : Extensible;

/// <summary>
/// Uses the numbers 1 and 2 for the same records as start_battle_toc, but has no battle_count.
/// </summary>
[ProtoContract]
public sealed class enter_watch_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public pb_battle watch_server_info { get; set; }
    [ProtoMember(2, IsRequired = true)] public pb_battle_params @params { get; set; }
}

[ProtoContract] public sealed class leave_watch_tos : Extensible;

/// <summary>Tells a viewer that watching has ended, and how the match has ended.</summary>
[ProtoContract]
public sealed class leave_watch_toc : Extensible
{
    /// <summary>
    /// The one required field. The others may be missing and then read as 0, empty lists, null for
    /// best_express and an empty string for resources.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int reason { get; set; }
    [ProtoMember(2)] public int map_id { get; set; }
    [ProtoMember(3)] public List<int> camp_rank { get; } = [];
    /// <summary>
    /// The same record is used in pb_battle_log, so changing it changes both messages.
    /// </summary>
    [ProtoMember(4)] public List<pb_battle_log_player> players { get; } = [];
    [ProtoMember(5)] public pb_best_express? best_express { get; set; }
    [ProtoMember(6), DefaultValue("")] public string resources { get; set; } = "";
}
