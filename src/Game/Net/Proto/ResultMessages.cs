/*
 * Defines what a client uploads during and after a match, and the rewards that come back. The
 * prefixes tb, dm, ob and sl each have their own pair of result types, whose uploads share three
 * records: pb_battle_player_result for the rows of players, report_battle_info_tos for the final
 * frame and checksum, and pb_character_log for the local player's figures. A change to a shared
 * record therefore reaches each upload that nests it. The remaining messages mostly deal with
 * clients that disagree: halfway_verify_result_tos carries figures to compare, and
 * battle_crash_toc directs a client to the server that collects journals.
 */
using System.Collections.Generic;
using ProtoBuf;

namespace DravNet;

// Messages in which the client reports a match, and the server grants its rewards.

[ProtoContract]
public sealed class report_battle_info_tos : Extensible
{
    /// <summary>
    /// Frame and checksum belong together: a key taken at frame 300 says nothing about the state at
    /// frame 301, so both must be read at the same moment.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int frame_number { get; set; } // logic frame count
    [ProtoMember(2, IsRequired = true)] public int verify_key { get; set; }
}

/// <summary>
/// One row per player. The four result uploads and halfway_verify_result_tos nest this record, so a
/// changed field number here alters five messages.
/// </summary>
[ProtoContract]
public sealed class pb_battle_player_result : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int index { get; set; }
    [ProtoMember(3, IsRequired = true)] public string name { get; set; }
    [ProtoMember(4, IsRequired = true)] public int camp { get; set; }
    [ProtoMember(5, IsRequired = true)] public int character_id { get; set; }
    /// <summary>
    /// Number 6 is unused. If a peer sends it, Extensible keeps the value as extra data and no
    /// property receives it. Closing the gap by renumbering would make older peers read each later
    /// count as its neighbour, without an error, because they are all varints.
    /// </summary>
    [ProtoMember(7, IsRequired = true)] public int k { get; set; }
    [ProtoMember(8, IsRequired = true)] public int d { get; set; }
    [ProtoMember(9, IsRequired = true)] public int a { get; set; }
    [ProtoMember(10, IsRequired = true)] public int damage { get; set; }
    [ProtoMember(11, IsRequired = true)] public int injury { get; set; } // damage taken
    [ProtoMember(12, IsRequired = true)] public int cure { get; set; } // healing
    [ProtoMember(13, IsRequired = true)] public int kill_eve { get; set; }
    [ProtoMember(14, IsRequired = true)] public int triple_kill { get; set; }
    [ProtoMember(15, IsRequired = true)] public int ultra_kill { get; set; } // four kills in a row
    /// <summary>
    /// Field numbers from 16 up need a two-byte key: 16 &lt;&lt; 3 is 128, just over the 127 that
    /// fits in one varint byte, while 15 &lt;&lt; 3 is 120 and still fits.
    /// </summary>
    [ProtoMember(16, IsRequired = true)] public int penta_kill { get; set; }
    [ProtoMember(17, IsRequired = true)] public int legendary_kill { get; set; }
    /// <summary>
    /// The members from here on are not required, so protobuf-net leaves out a 0 and the reader
    /// gets 0 back. The receiver cannot tell a real 0 from a figure that was not filled in.
    /// </summary>
    [ProtoMember(18)] public int map_score { get; set; }
    [ProtoMember(19)] public int occupy_count { get; set; } // resources occupied
    [ProtoMember(20)] public int ball_count { get; set; } // total experience gained
    [ProtoMember(21)] public int max_alive_time { get; set; }
    [ProtoMember(22)] public int reborn_count { get; set; } // revivals
}

/// <summary>
/// Appears as a list in all four result replies, so one match can credit several characters, each
/// with its own amount.
/// </summary>
[ProtoContract]
public sealed class pb_character_result : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int add_value { get; set; }
}

[ProtoContract]
public sealed class pb_best_express : Extensible
{
    /// <summary>
    /// Each category is a list, so it can express a tie with two entries or no winner with none.
    /// Code that reads only the first entry must check for an empty list.
    /// </summary>
    [ProtoMember(1)] public List<int> mvp { get; } = [];
    [ProtoMember(2)] public List<int> kill { get; } = [];
    [ProtoMember(3)] public List<int> assist { get; } = [];
    [ProtoMember(4)] public List<int> damage { get; } = [];
    [ProtoMember(5)] public List<int> cure { get; } = [];
    [ProtoMember(6)] public List<int> injury { get; } = [];
    [ProtoMember(7)] public List<int> map { get; } = [];
    [ProtoMember(8)] public List<int> legendary { get; } = [];
}

/// <summary>Result of a team or rank match.</summary>
[ProtoContract]
public sealed class tb_battle_result_tos : Extensible
{
    /// <summary>
    /// The order of the entries is the data: 2 followed by 1 means that camp 2 finished ahead of
    /// camp 1. Protobuf keeps the order of repeated fields, so whoever fills the list must add the
    /// camps from first to last.
    /// </summary>
    [ProtoMember(1)] public List<int> camp_rank { get; } = []; // camps in finishing order
    [ProtoMember(2)] public List<pb_battle_player_result> players { get; } = [];
    /// <summary>
    /// Must be set before sending: IsRequired forces out a default number, but a null sub-message
    /// still leaves no bytes.
    /// </summary>
    [ProtoMember(4, IsRequired = true)] public report_battle_info_tos battle_log { get; set; } // final frame and checksum
    [ProtoMember(7, IsRequired = true)] public string resources { get; set; } // map score text
    /// <summary>
    /// Covers only the player of the sending client, so this part differs between the uploads of
    /// one match even when their player rows agree.
    /// </summary>
    [ProtoMember(8, IsRequired = true)] public pb_character_log character_log { get; set; }
}

[ProtoContract]
public sealed class tb_battle_result_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int add_exp { get; set; }
    [ProtoMember(2, IsRequired = true)] public int add_gold { get; set; }
    /// <summary>
    /// Null when the reply holds no such block, so test it before reading its lists. The dm and ob
    /// replies carry a single mvp number under this field number instead.
    /// </summary>
    [ProtoMember(3)] public pb_best_express? best_express { get; set; }
    [ProtoMember(4)] public List<pb_character_result> characters { get; } = [];
}

/// <summary>Result of a match in the growth mode.</summary>
[ProtoContract]
public sealed class dm_battle_result_tos : Extensible
{
    [ProtoMember(1)] public List<pb_battle_player_result> players { get; } = [];
    [ProtoMember(3, IsRequired = true)] public report_battle_info_tos battle_log { get; set; }
    [ProtoMember(6, IsRequired = true)] public int max_score { get; set; }
    /// <summary>
    /// Required, so that false is written out and a force-ended match is stated explicitly instead
    /// of being implied by a missing field.
    /// </summary>
    [ProtoMember(7, IsRequired = true)] public bool is_finish { get; set; } // false when force-ended
    [ProtoMember(8, IsRequired = true)] public pb_character_log character_log { get; set; }
}

[ProtoContract]
public sealed class dm_battle_result_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int add_exp { get; set; }
    [ProtoMember(2, IsRequired = true)] public int add_gold { get; set; }
    /// <summary>
    /// Field 3 is an int here, a sub-message in tb_battle_result_toc and a list in
    /// sl_battle_result_toc. The reply must therefore be decoded with the type of its own mode.
    /// </summary>
    [ProtoMember(3, IsRequired = true)] public int mvp { get; set; }
    [ProtoMember(4)] public List<pb_character_result> characters { get; } = [];
}

/// <summary>Result of an overthrow match.</summary>
[ProtoContract]
public sealed class ob_battle_result_tos : Extensible
{
    [ProtoMember(1)] public List<int> camp_rank { get; } = [];
    [ProtoMember(2)] public List<pb_battle_player_result> players { get; } = [];
    [ProtoMember(4, IsRequired = true)] public report_battle_info_tos battle_log { get; set; }
    /// <summary>
    /// Number 7 holds the log here but the resources string in tb_battle_result_tos, and ob has no
    /// number 8. Both are length-delimited on the wire, so the two uploads look alike but cannot
    /// stand in for each other.
    /// </summary>
    [ProtoMember(7, IsRequired = true)] public pb_character_log character_log { get; set; }
}

[ProtoContract]
public sealed class ob_battle_result_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int add_exp { get; set; }
    [ProtoMember(2, IsRequired = true)] public int add_gold { get; set; }
    [ProtoMember(3, IsRequired = true)] public int mvp { get; set; }
    [ProtoMember(4)] public List<pb_character_result> characters { get; } = [];
}

/// <summary>Result of a survival match.</summary>
[ProtoContract]
public sealed class sl_battle_result_tos : Extensible
{
    [ProtoMember(1)] public List<pb_battle_player_result> players { get; } = [];
    [ProtoMember(3, IsRequired = true)] public report_battle_info_tos battle_log { get; set; }
    /// <summary>
    /// Takes the role that camp_rank has in the tb and ob uploads: one place for the sender instead
    /// of an ordered list of camps.
    /// </summary>
    [ProtoMember(6, IsRequired = true)] public int rankpos { get; set; } // the local player's place
    [ProtoMember(7, IsRequired = true)] public bool is_finish { get; set; } // false when force-ended
    [ProtoMember(8, IsRequired = true)] public pb_character_log character_log { get; set; }
}

[ProtoContract]
public sealed class sl_battle_result_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int add_exp { get; set; }
    [ProtoMember(2, IsRequired = true)] public int add_gold { get; set; }
    /// <summary>
    /// The list sits at number 3 here, while the other three result replies have it at 4.
    /// </summary>
    [ProtoMember(3)] public List<pb_character_result> characters { get; } = [];
}

/// <summary>Detailed figures of a match for the player of this client.</summary>
[ProtoContract]
public sealed class pb_character_log : Extensible
{
    [ProtoMember(1)] public int character_id { get; set; } // the local player's hero
    [ProtoMember(2)] public int map_id { get; set; }
    [ProtoMember(3)] public int level_on_gameover { get; set; } // hero level at the end
    [ProtoMember(4)] public int time_in_full_level { get; set; }
    /// <summary>
    /// Hero 12, for example, has main skill 12 x 100 + 1 = 1201. Null when no such entry was
    /// recorded, so readers must test it. The numbers 5 to 12 before it are unused.
    /// </summary>
    [ProtoMember(13)] public main_skill_log_info? main_skill { get; set; } // skill whose id is hero id x 100 + 1
    [ProtoMember(14)] public List<skill_log_info> skills { get; } = [];
    /// <summary>
    /// Moves and deaths share one record type that has no field for the kind of event. Only the
    /// list that holds an entry tells them apart, so the two must not be merged.
    /// </summary>
    [ProtoMember(15)] public List<hero_map_count_info> hero_move_infos { get; } = [];
    [ProtoMember(16)] public List<hero_map_count_info> hero_die_infos { get; } = [];
    [ProtoMember(17)] public List<buff_select_info> buff_select_infos { get; } = [];
    [ProtoMember(18)] public team_count_info? team_log_info { get; set; }
    [ProtoMember(19)] public List<pb_item_log> item_log_info { get; } = [];
    [ProtoMember(20)] public int op_error_count { get; set; }
    [ProtoMember(21)] public int frame_rate { get; set; } // average frames per second
    /// <summary>
    /// A median hides short spikes: samples of 40, 42 and 900 ms give 42, where an average would
    /// give 327.
    /// </summary>
    [ProtoMember(22)] public int ping { get; set; } // median ping, ms
    [ProtoMember(23)] public pb_scene_log? scene_log { get; set; }
}

/// <summary>Shots and hits of the hero's main weapon in a match.</summary>
[ProtoContract]
public sealed class main_skill_log_info : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int skill_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int shot_count { get; set; }
    [ProtoMember(3, IsRequired = true)] public int hit_shot_count { get; set; }
    [ProtoMember(4, IsRequired = true)] public int head_shot_count { get; set; }
    [ProtoMember(5, IsRequired = true)] public int single_enemy_hit { get; set; }
    [ProtoMember(6, IsRequired = true)] public int damage { get; set; }
    [ProtoMember(7, IsRequired = true)] public int cure { get; set; }
    [ProtoMember(8, IsRequired = true)] public int enemy_damage { get; set; }
    [ProtoMember(9, IsRequired = true)] public int over_heat_Count { get; set; }
    /// <summary>
    /// A 32-bit float keeps about seven significant digits, so the conversion from fixed point can
    /// round. Use it for reporting, not for calculations that must agree exactly between clients.
    /// </summary>
    [ProtoMember(10, IsRequired = true)] public float damage_rate { get; set; } // fixed-point value as float
    [ProtoMember(11, IsRequired = true)] public int head_shot_hero_count { get; set; }
    [ProtoMember(12, IsRequired = true)] public int hit_enemy_skill_count { get; set; }
}

/// <summary>
/// Matches main_skill_log_info only up to number 5. Number 6 is damage there and hit_enemy_count
/// here, and both are varints, so decoding one type as the other would give wrong figures without
/// an error. Copy between them by property.
/// </summary>
[ProtoContract]
public sealed class skill_log_info : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int skill_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int shot_count { get; set; }
    [ProtoMember(3, IsRequired = true)] public int hit_shot_count { get; set; }
    [ProtoMember(4, IsRequired = true)] public int head_shot_count { get; set; }
    [ProtoMember(5, IsRequired = true)] public int single_enemy_hit { get; set; }
    [ProtoMember(6, IsRequired = true)] public int hit_enemy_count { get; set; }
    [ProtoMember(7, IsRequired = true)] public int hit_friend_count { get; set; }
    [ProtoMember(8, IsRequired = true)] public int hit_monster_count { get; set; }
    [ProtoMember(9, IsRequired = true)] public int damage { get; set; }
    [ProtoMember(10, IsRequired = true)] public int cure { get; set; }
    [ProtoMember(11, IsRequired = true)] public int enemy_damage { get; set; }
    [ProtoMember(12, IsRequired = true)] public int head_shot_hero_count { get; set; }
    [ProtoMember(13, IsRequired = true)] public int hit_enemy_skill_count { get; set; }
}

/// <summary>A player's position, as a cell of the map's grid, at a time of the match.</summary>
[ProtoContract]
public sealed class hero_map_count_info : Extensible
{
    /// <summary>
    /// Row and column have a meaning only together with the grid of the map that was played, which
    /// this record does not name.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int arraypt_row { get; set; }
    [ProtoMember(2, IsRequired = true)] public int arraypt_col { get; set; }
    [ProtoMember(3, IsRequired = true)] public int time_in_battle { get; set; }
}

[ProtoContract]
public sealed class buff_select_info : Extensible
{
    /// <summary>
    /// Pairs a level with the buff taken, one entry per choice: choices at levels 3 and 5 give two
    /// entries.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int level { get; set; }
    [ProtoMember(2, IsRequired = true)] public int buffid { get; set; }
}

/// <summary>A player's camp, and the experience that the player has gained in the match, by source.</summary>
[ProtoContract]
public sealed class team_count_info : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int camp { get; set; }
    /// <summary>
    /// Numbers 2 and 3 are unused, so this field keeps 4.
    /// </summary>
    [ProtoMember(4, IsRequired = true)] public int exp_from_kill_enemy { get; set; }
    [ProtoMember(5, IsRequired = true)] public int exp_from_buff { get; set; }
    [ProtoMember(6, IsRequired = true)] public int exp_from_monster { get; set; }
}

[ProtoContract]
public sealed class pb_item_log : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int item_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int pick_count { get; set; }
    [ProtoMember(3, IsRequired = true)] public int discard_count { get; set; }
    [ProtoMember(4, IsRequired = true)] public int use_count { get; set; }
    [ProtoMember(5, IsRequired = true)] public int equip_count { get; set; }
}

/// <summary>
/// Groups the figures by kind of map object. Their ids are to be read together with map_id and with
/// the list that holds them, since the entries themselves name neither the map nor the kind.
/// </summary>
[ProtoContract]
public sealed class pb_scene_log : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int map_id { get; set; }
    [ProtoMember(2)] public List<pb_jumpboard_log> jumpboard_log { get; } = [];
    [ProtoMember(3)] public List<pb_monster_generator_log> monster_generator_log { get; } = [];
    [ProtoMember(4)] public List<pb_rune_generator_log> rune_generator_log { get; } = [];
    [ProtoMember(5)] public List<pb_airarea_log> airarea_log { get; } = [];
    [ProtoMember(6)] public List<pb_portal_log> portal_log { get; } = [];
    [ProtoMember(7)] public List<pb_trigger_area_log> trigger_area_log { get; } = [];
    [ProtoMember(8)] public List<pb_survival_circle_log> survival_circle_log { get; } = [];
}

[ProtoContract]
public sealed class pb_jumpboard_log : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int jumpboard_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int trigger_count { get; set; }
}

[ProtoContract]
public sealed class pb_monster_generator_log : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int generator_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int spawn_count { get; set; }
}

/// <summary>
/// Has the same layout as pb_monster_generator_log, so equal values give equal bytes. Only the
/// field number in pb_scene_log, 3 for monsters and 4 for runes, tells which one was sent.
/// </summary>
[ProtoContract]
public sealed class pb_rune_generator_log : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int generator_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int spawn_count { get; set; }
}

[ProtoContract]
public sealed class pb_airarea_log : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int area_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int spawn_count { get; set; }
}

[ProtoContract]
public sealed class pb_portal_log : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int portal_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int trigger_count { get; set; }
}

[ProtoContract]
public sealed class pb_trigger_area_log : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int area_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int active_count { get; set; }
    [ProtoMember(3, IsRequired = true)] public int occupy_count { get; set; }
}

/// <summary>A position of the shrinking circle in a survival match.</summary>
[ProtoContract]
public sealed class pb_survival_circle_log : Extensible
{
    /// <summary>
    /// Whole-number coordinates without a time, so the sequence of the circles is known only from
    /// their order in survival_circle_log.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int pos_x { get; set; }
    [ProtoMember(2, IsRequired = true)] public int pos_y { get; set; }
    [ProtoMember(3, IsRequired = true)] public int pos_z { get; set; }
}

/// <summary>A player in the result of a match. The client neither sends nor reads this record.</summary>
[ProtoContract]
public sealed class pb_normal_result_player : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int facelook { get; set; }
    [ProtoMember(3, IsRequired = true)] public int camp { get; set; }
    [ProtoMember(4, IsRequired = true)] public string player_name { get; set; }
    [ProtoMember(5, IsRequired = true)] public int k { get; set; }
    [ProtoMember(6, IsRequired = true)] public int player_index { get; set; }
}

/// <summary>
/// A flat snapshot of score and connection quality at one frame. It has no player id, so the
/// receiver has to know the sender by other means.
/// </summary>
[ProtoContract]
public sealed class report_log_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int cur_score { get; set; }
    [ProtoMember(2, IsRequired = true)] public int kill { get; set; }
    [ProtoMember(3, IsRequired = true)] public int death { get; set; }
    [ProtoMember(4, IsRequired = true)] public int frame_rate { get; set; }
    [ProtoMember(5, IsRequired = true)] public int ping { get; set; }
    [ProtoMember(6, IsRequired = true)] public int frame_number { get; set; }
}

/// <summary>Figures that a client reports during a match, so that the server can compare those of all clients.</summary>
[ProtoContract]
public sealed class halfway_verify_result_tos : Extensible
{
    /// <summary>
    /// As a protobuf int32, -1 is sign-extended and takes ten bytes, yet reads back as -1. Check
    /// for it before using the value to look up a player.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int index { get; set; } // player index, -1 if unknown
    /// <summary>
    /// Reports can be compared only when they come from the same frame, because the figures below
    /// change as the match runs.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int frame_number { get; set; }
    [ProtoMember(3, IsRequired = true)] public int verify_key { get; set; }
    [ProtoMember(4, IsRequired = true)] public string resources { get; set; }
    [ProtoMember(5)] public List<int> camp_rank { get; } = [];
    [ProtoMember(6)] public List<pb_battle_player_result> players { get; } = [];
}

/// <summary>
/// Sent with the values that battle_crash_toc delivered: its key, frame_number and is_crasher
/// return here, joined by the battle_id.
/// </summary>
[ProtoContract]
public sealed class connect_crash_report_server_tos : Extensible
{
    /// <summary>
    /// There is no setter, so the key is copied by adding its items, and they must keep their
    /// order.
    /// </summary>
    [ProtoMember(1)] public List<int> key { get; } = []; // copied from battle_crash_toc
    [ProtoMember(2, IsRequired = true)] public int battle_id { get; set; }
    [ProtoMember(3, IsRequired = true)] public int frame_number { get; set; }
    [ProtoMember(4, IsRequired = true)] public bool is_crasher { get; set; }
}

/// <summary>One page of the match journal that a client uploads after the clients have diverged.</summary>
[ProtoContract]
public sealed class battle_crash_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string crash_report { get; set; }
    /// <summary>
    /// With total_page 3, the pages carry cur_page 1, 2 and 3, and the journal is complete when all
    /// three are present. Joining the texts by cur_page rebuilds it.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int total_page { get; set; }
    [ProtoMember(3, IsRequired = true)] public int cur_page { get; set; } // from 1
}

[ProtoContract]
public sealed class battle_crash_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int frame_number { get; set; }
    [ProtoMember(2, IsRequired = true)] public bool is_crasher { get; set; }
    [ProtoMember(3, IsRequired = true)] public string ip { get; set; } // crash-report server host
    [ProtoMember(4, IsRequired = true)] public int port { get; set; } // crash-report server TCP port
    /// <summary>
    /// Opaque to the client: it is handed back unchanged in connect_crash_report_server_tos after
    /// the client connects to the host and port above.
    /// </summary>
    [ProtoMember(5)] public List<int> key { get; } = [];
}
