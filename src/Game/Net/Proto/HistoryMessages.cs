/*
 * Defines the protobuf-net records for statistics, the log of past matches and recorded matches.
 * Totals exist per mode (pb_battle_statistics) and per hero (pb_character_statistics), and
 * IMatchSums lets the same code read either. A pb_battle_log joins the time, the ranking and the
 * players of one match, and its player record also serves leave_watch_toc. The wire identifies
 * members by number, so numbers must not be changed or reused for another meaning.
 */
using System.Collections.Generic;
using System.ComponentModel;
using ProtoBuf;

namespace DravNet;

// Messages about past matches and statistics.

/// <summary>Totals of a player's matches, in one mode or with one hero.</summary>
public interface IMatchSums
{
    /// <summary>
    /// The wire numbers stand on the classes and not here because they differ: damage is 12 in
    /// pb_battle_statistics but 8 in pb_character_statistics.
    /// </summary>
    int count { get; set; }
    /// <summary>
    /// For a win rate, check count for 0 and multiply before dividing: 3 wins in 4 matches give 3 *
    /// 100 / 4 = 75, whereas 3 / 4 in int gives 0.
    /// </summary>
    int win { get; set; }
    int k { get; set; }
    int d { get; set; }
    int a { get; set; }
    /// <summary>
    /// A sum over matches, limited by int to 2147483647; at 20000 per match that is reached after
    /// about 107000 matches.
    /// </summary>
    int damage { get; set; }
    int injury { get; set; }
    int cure { get; set; }
    /// <summary>
    /// From here on the values are maxima and not sums: to combine two records, take the larger
    /// value instead of adding.
    /// </summary>
    int max_kill { get; set; }
    int max_assist { get; set; }
    int max_damage { get; set; }
    int max_injury { get; set; }
    int max_cure { get; set; }
    int max_map { get; set; }
}

[ProtoContract]
public sealed class pb_battle_statistics : Extensible, IMatchSums
{
    [ProtoMember(1, IsRequired = true)] public int type { get; set; }
    [ProtoMember(2, IsRequired = true)] public int count { get; set; }
    /// <summary>
    /// Present in both classes but not in IMatchSums, so code that takes the interface cannot reach
    /// it without a cast.
    /// </summary>
    [ProtoMember(3, IsRequired = true)] public int mvp { get; set; }
    [ProtoMember(4, IsRequired = true)] public int win { get; set; }
    [ProtoMember(5, IsRequired = true)] public int k { get; set; }
    [ProtoMember(6, IsRequired = true)] public int d { get; set; }
    [ProtoMember(7, IsRequired = true)] public int a { get; set; }
    [ProtoMember(8, IsRequired = true)] public int k3 { get; set; }
    [ProtoMember(9, IsRequired = true)] public int k4 { get; set; }
    [ProtoMember(10, IsRequired = true)] public int k5 { get; set; }
    [ProtoMember(11, IsRequired = true)] public int kg { get; set; }
    [ProtoMember(12, IsRequired = true)] public int damage { get; set; }
    [ProtoMember(13, IsRequired = true)] public int injury { get; set; }
    [ProtoMember(14, IsRequired = true)] public int cure { get; set; }
    [ProtoMember(15, IsRequired = true)] public int battle_rate { get; set; }
    [ProtoMember(16, IsRequired = true)] public int max_kill { get; set; }
    [ProtoMember(17, IsRequired = true)] public int max_assist { get; set; }
    [ProtoMember(18, IsRequired = true)] public int max_damage { get; set; }
    [ProtoMember(19, IsRequired = true)] public int max_injury { get; set; }
    [ProtoMember(20, IsRequired = true)] public int max_cure { get; set; }
    [ProtoMember(21, IsRequired = true)] public int max_map { get; set; }
    [ProtoMember(22, IsRequired = true)] public int score { get; set; }
}

[ProtoContract] public sealed class get_battle_statistics_tos : Extensible;
/// <summary>
/// Find an entry by its type and not by its position, since nothing here fixes the order or
/// promises an entry for a given mode.
/// </summary>
[ProtoContract] public sealed class get_battle_statistics_toc : Extensible { [ProtoMember(1)] public List<pb_battle_statistics> list { get; } = []; }

[ProtoContract]
public sealed class pb_medal_statistics : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int medal { get; set; }
    [ProtoMember(2, IsRequired = true)] public int count { get; set; }
}

[ProtoContract]
public sealed class pb_character_statistics : Extensible, IMatchSums
{
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int count { get; set; }
    [ProtoMember(3, IsRequired = true)] public int mvp { get; set; }
    [ProtoMember(4, IsRequired = true)] public int win { get; set; }
    [ProtoMember(5, IsRequired = true)] public int k { get; set; }
    [ProtoMember(6, IsRequired = true)] public int d { get; set; }
    [ProtoMember(7, IsRequired = true)] public int a { get; set; }
    [ProtoMember(8, IsRequired = true)] public int damage { get; set; }
    [ProtoMember(9, IsRequired = true)] public int injury { get; set; }
    [ProtoMember(10, IsRequired = true)] public int cure { get; set; }
    [ProtoMember(11, IsRequired = true)] public int max_kill { get; set; }
    [ProtoMember(12, IsRequired = true)] public int max_assist { get; set; }
    [ProtoMember(13, IsRequired = true)] public int max_damage { get; set; }
    [ProtoMember(14, IsRequired = true)] public int max_injury { get; set; }
    [ProtoMember(15, IsRequired = true)] public int max_cure { get; set; }
    [ProtoMember(16, IsRequired = true)] public int max_map { get; set; }
    /// <summary>
    /// Pairs of medal and count; empty when nothing was sent, so it can be looped over without a
    /// null check.
    /// </summary>
    [ProtoMember(17)] public List<pb_medal_statistics> medal_list { get; } = [];
}

[ProtoContract] public sealed class get_character_statistics_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int character_id { get; set; } }

/// <summary>
/// The hero's number is here and again in statistics. The outer one can be matched with the request
/// even if statistics is null.
/// </summary>
[ProtoContract]
public sealed class get_character_statistics_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public pb_character_statistics statistics { get; set; }
}

/// <summary>
/// Six plain numbers without a time zone or range check. A record that was never filled has month
/// and day 0, which the DateTime constructor rejects with an exception.
/// </summary>
[ProtoContract]
public sealed class pb_time : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int year { get; set; }
    [ProtoMember(2, IsRequired = true)] public int month { get; set; }
    [ProtoMember(3, IsRequired = true)] public int day { get; set; }
    [ProtoMember(4, IsRequired = true)] public int hour { get; set; }
    [ProtoMember(5, IsRequired = true)] public int minute { get; set; }
    [ProtoMember(6, IsRequired = true)] public int second { get; set; }
}

[ProtoContract]
public sealed class pb_battle_log_player : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string player_name { get; set; }
    [ProtoMember(3, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(4, IsRequired = true)] public int camp { get; set; }
    [ProtoMember(5, IsRequired = true)] public int k { get; set; }
    [ProtoMember(6, IsRequired = true)] public int d { get; set; }
    [ProtoMember(7, IsRequired = true)] public int a { get; set; }
    [ProtoMember(8, IsRequired = true)] public int map_score { get; set; }
    /// <summary>
    /// Here the default is 1 and not 0: a 1 is left out and restored by the initializer, while a 0
    /// differs from the default and is written. Both places must change together.
    /// </summary>
    [ProtoMember(9), DefaultValue(1)] public int facelook { get; set; } = 1;
}

[ProtoContract]
public sealed class pb_battle_log : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int map_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int type { get; set; }
    [ProtoMember(3, IsRequired = true)] public pb_time time { get; set; }
    /// <summary>
    /// The order of the entries is kept on the wire, so it can carry meaning; do not sort the list
    /// in place.
    /// </summary>
    [ProtoMember(4)] public List<int> camp_rank { get; } = [];
    [ProtoMember(5)] public List<pb_battle_log_player> players { get; } = [];
    [ProtoMember(6, IsRequired = true)] public bool is_finish { get; set; }
    /// <summary>
    /// Required here but nullable in leave_watch_toc, so code shared by the two must accept null.
    /// </summary>
    [ProtoMember(7, IsRequired = true)] public pb_best_express best_express { get; set; }
    /// <summary>
    /// Has no initializer, so it is null when missing, whereas leave_watch_toc.resources is then an
    /// empty string.
    /// </summary>
    [ProtoMember(8, IsRequired = true)] public string resources { get; set; }
}

/// <summary>
/// Has no page or limit, so the sender of the answer decides how many matches the list holds.
/// </summary>
[ProtoContract] public sealed class get_battle_log_tos : Extensible;
[ProtoContract] public sealed class get_battle_log_toc : Extensible { [ProtoMember(1)] public List<pb_battle_log> list { get; } = []; }

/// <summary>A list of recorded matches. The client neither sends nor reads it.</summary>
[ProtoContract] public sealed class record_collections : Extensible { [ProtoMember(1)] public List<record_info> records { get; } = []; }

/// <summary>A recorded match: its file, map and hero. The client neither sends nor reads it.</summary>
[ProtoContract]
public sealed class record_info : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string file_name { get; set; }
    [ProtoMember(2, IsRequired = true)] public int character_id { get; set; }
    /// <summary>
    /// Text, unlike the pb_time of pb_battle_log, and its format is not fixed here.
    /// </summary>
    [ProtoMember(3, IsRequired = true)] public string timestamp { get; set; }
    [ProtoMember(4, IsRequired = true)] public int map_id { get; set; }
    [ProtoMember(5, IsRequired = true)] public int kill { get; set; }
    [ProtoMember(6, IsRequired = true)] public int dead { get; set; }
    [ProtoMember(7, IsRequired = true)] public record_detail_info detail { get; set; }
}

/// <summary>The result and the players of a recorded match. The client neither sends nor reads it.</summary>
[ProtoContract]
public sealed class record_detail_info : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string timestamp { get; set; }
    [ProtoMember(2, IsRequired = true)] public bool is_win { get; set; }
    [ProtoMember(3)] public List<record_player_info> details { get; } = [];
}

/// <summary>A player of a recorded match. The client neither sends nor reads it.</summary>
[ProtoContract]
public sealed class record_player_info : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; }
    /// <summary>
    /// The numbers 2 and 3 are not used in this record. Data that contains them is still read, and
    /// Extensible keeps those values as unknown fields. A new field is better given a number above
    /// 7, or such data would be read into it.
    /// </summary>
    [ProtoMember(4, IsRequired = true)] public int kill { get; set; }
    [ProtoMember(5, IsRequired = true)] public int dead { get; set; }
    [ProtoMember(6, IsRequired = true)] public string player_name { get; set; }
    [ProtoMember(7, IsRequired = true)] public int camp { get; set; }
}
