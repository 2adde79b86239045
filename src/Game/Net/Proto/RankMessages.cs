/*
 * Defines the request, page and row contracts of the leaderboards. A _tos type asks for a range of
 * places, and the matching _toc type returns that range with its rows, the player's own place and
 * the board length. Pages implement IRankPage and rows implement IRankLine, so one piece of code
 * can show any board and needs the concrete type only for the board's own figures. The interfaces
 * align names, not ProtoMember numbers: these differ between boards, so bytes must be read with
 * exactly the type they were written with.
 */
using System.Collections.Generic;
using System.ComponentModel;
using ProtoBuf;

namespace DravNet;

// Messages about the seven leaderboards.

/// <summary>A range of places on a leaderboard.</summary>
public interface IRankPage<TLine>
{
    /// <summary>
    /// Both ends count, so a page spans end_rank - beg_rank + 1 places: 1 to 20 is 20 rows, and the
    /// next page starts at 21. On a board with a max_rank of 35, the page from 21 to 40 has at most
    /// 15 rows to show.
    /// </summary>
    int beg_rank { get; set; }
    int end_rank { get; set; }
    /// <summary>
    /// Not tied to the range: the player's own place may lie outside beg_rank to end_rank, so do
    /// not expect to find a row for it in players.
    /// </summary>
    int rank_pos { get; set; } // own place
    int max_rank { get; set; } // board length
    /// <summary>
    /// TLine has no constraint, so generic code that reads names or levels from the rows must
    /// itself require TLine to be an IRankLine. There is no setter; fill the list in place.
    /// </summary>
    List<TLine> players { get; }
}

/// <summary>The data of a player that all leaderboards show.</summary>
public interface IRankLine
{
    /// <summary>
    /// The place of this row's player, while the member of the same name in IRankPage is the place
    /// of the one who asked.
    /// </summary>
    int rank_pos { get; set; }
    long player_id { get; set; }
    string name { get; set; }
    int facelook { get; set; }
    int level { get; set; }
}

[ProtoContract]
public sealed class pb_rank_player : Extensible, IRankLine
{
    [ProtoMember(1)] public int rank_pos { get; set; }
    [ProtoMember(2)] public long player_id { get; set; }
    /// <summary>
    /// The value in DefaultValue and the initializer must stay equal. protobuf-net leaves out a
    /// name that equals the attribute's value, and the reader then keeps what the initializer set;
    /// if the two differed, the name would change in transit. The initializer also keeps name from
    /// being null when the field is absent.
    /// </summary>
    [ProtoMember(3), DefaultValue("")] public string name { get; set; } = "";
    [ProtoMember(4)] public int facelook { get; set; }
    [ProtoMember(5)] public int level { get; set; }
    [ProtoMember(6)] public int score { get; set; }
    [ProtoMember(7)] public int win_count { get; set; }
    /// <summary>
    /// This row has counts but no rate. Compute it as win_count * 100 / total_count, so 30 wins in
    /// 40 games give 75, and skip the division when total_count is 0, which is also what an absent
    /// field reads as.
    /// </summary>
    [ProtoMember(8)] public int total_count { get; set; }
}

[ProtoContract]
public sealed class rank_io_score_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int beg_rank { get; set; } // first place wanted
    [ProtoMember(2, IsRequired = true)] public int end_rank { get; set; } // last place wanted
}

[ProtoContract]
public sealed class rank_io_score_toc : Extensible, IRankPage<pb_rank_player>
{
    [ProtoMember(1, IsRequired = true)] public int beg_rank { get; set; }
    [ProtoMember(2, IsRequired = true)] public int end_rank { get; set; }
    [ProtoMember(3, IsRequired = true)] public int rank_pos { get; set; } // own place
    [ProtoMember(4)] public List<pb_rank_player> players { get; } = [];
    [ProtoMember(5, IsRequired = true)] public int max_rank { get; set; } // board length
    /// <summary>
    /// This and total_count are not part of IRankPage, so code that works through the interface
    /// cannot see them.
    /// </summary>
    [ProtoMember(6, IsRequired = true)] public int win_count { get; set; }
    [ProtoMember(7, IsRequired = true)] public int total_count { get; set; }
}

[ProtoContract]
public sealed class pb_rank_level_player : Extensible, IRankLine
{
    [ProtoMember(1)] public int rank_pos { get; set; }
    [ProtoMember(2)] public long player_id { get; set; }
    [ProtoMember(3), DefaultValue("")] public string name { get; set; } = "";
    [ProtoMember(4)] public int facelook { get; set; }
    [ProtoMember(5)] public int level { get; set; }
    /// <summary>
    /// The board's own figure, missing from IRankLine; read it through the concrete row type.
    /// </summary>
    [ProtoMember(6)] public int exp { get; set; }
}

[ProtoContract]
public sealed class rank_level_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int beg_rank { get; set; }
    [ProtoMember(2, IsRequired = true)] public int end_rank { get; set; }
}

[ProtoContract]
public sealed class rank_level_toc : Extensible, IRankPage<pb_rank_level_player>
{
    [ProtoMember(1, IsRequired = true)] public int beg_rank { get; set; }
    [ProtoMember(2, IsRequired = true)] public int end_rank { get; set; }
    [ProtoMember(3, IsRequired = true)] public int rank_pos { get; set; }
    [ProtoMember(4)] public List<pb_rank_level_player> players { get; } = [];
    [ProtoMember(5, IsRequired = true)] public int max_rank { get; set; }
}

[ProtoContract]
public sealed class pb_rank_group_score_player : Extensible, IRankLine
{
    [ProtoMember(1)] public int rank_pos { get; set; }
    [ProtoMember(2)] public long player_id { get; set; }
    [ProtoMember(3), DefaultValue("")] public string name { get; set; } = "";
    [ProtoMember(4)] public int facelook { get; set; }
    /// <summary>
    /// Score is field 5 and level field 6, the reverse of pb_rank_player. Both are varints, so a
    /// mix-up raises no error: a score of 1500 and a level of 30 read as pb_rank_player would give
    /// level 1500 and score 30.
    /// </summary>
    [ProtoMember(5)] public int score { get; set; }
    [ProtoMember(6)] public int level { get; set; }
    [ProtoMember(7)] public int win_count { get; set; }
    /// <summary>
    /// Sent ready-made, and without a total_count, so the number of games cannot be read directly
    /// from this row.
    /// </summary>
    [ProtoMember(8)] public int win_rate { get; set; }
}

[ProtoContract]
public sealed class rank_group_score_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int beg_rank { get; set; }
    [ProtoMember(2, IsRequired = true)] public int end_rank { get; set; }
}

[ProtoContract]
public sealed class rank_group_score_toc : Extensible, IRankPage<pb_rank_group_score_player>
{
    [ProtoMember(1, IsRequired = true)] public int beg_rank { get; set; }
    [ProtoMember(2, IsRequired = true)] public int end_rank { get; set; }
    [ProtoMember(3, IsRequired = true)] public int rank_pos { get; set; }
    [ProtoMember(4)] public List<pb_rank_group_score_player> players { get; } = [];
    [ProtoMember(5, IsRequired = true)] public int max_rank { get; set; }
}

/// <summary>
/// Has the same fields and numbers as pb_rank_group_score_player but is a separate type, so a
/// change to one does not carry over to the other.
/// </summary>
[ProtoContract]
public sealed class pb_rank_ob_score_player : Extensible, IRankLine
{
    [ProtoMember(1)] public int rank_pos { get; set; }
    [ProtoMember(2)] public long player_id { get; set; }
    [ProtoMember(3), DefaultValue("")] public string name { get; set; } = "";
    [ProtoMember(4)] public int facelook { get; set; }
    [ProtoMember(5)] public int score { get; set; }
    [ProtoMember(6)] public int level { get; set; }
    [ProtoMember(7)] public int win_count { get; set; }
    [ProtoMember(8)] public int win_rate { get; set; }
}

[ProtoContract]
public sealed class rank_ob_score_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int beg_rank { get; set; }
    [ProtoMember(2, IsRequired = true)] public int end_rank { get; set; }
}

[ProtoContract]
public sealed class rank_ob_score_toc : Extensible, IRankPage<pb_rank_ob_score_player>
{
    [ProtoMember(1, IsRequired = true)] public int beg_rank { get; set; }
    [ProtoMember(2, IsRequired = true)] public int end_rank { get; set; }
    [ProtoMember(3, IsRequired = true)] public int rank_pos { get; set; }
    [ProtoMember(4)] public List<pb_rank_ob_score_player> players { get; } = [];
    [ProtoMember(5, IsRequired = true)] public int max_rank { get; set; }
}

[ProtoContract]
public sealed class pb_rank_medal_player : Extensible, IRankLine
{
    [ProtoMember(1)] public int rank_pos { get; set; }
    [ProtoMember(2)] public long player_id { get; set; }
    [ProtoMember(3), DefaultValue("")] public string name { get; set; } = "";
    [ProtoMember(4)] public int facelook { get; set; }
    [ProtoMember(5)] public int level { get; set; }
    [ProtoMember(6)] public int medal { get; set; }
}

[ProtoContract]
public sealed class rank_medal_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int beg_rank { get; set; }
    [ProtoMember(2, IsRequired = true)] public int end_rank { get; set; }
}

[ProtoContract]
public sealed class rank_medal_toc : Extensible, IRankPage<pb_rank_medal_player>
{
    /// <summary>
    /// The members of this page lack IsRequired, unlike those of the other boards, so zeros are
    /// left out when it is written. The reader still sees 0, because that is the value an int
    /// property starts with.
    /// </summary>
    [ProtoMember(1)] public int beg_rank { get; set; }
    [ProtoMember(2)] public int end_rank { get; set; }
    [ProtoMember(3)] public int rank_pos { get; set; }
    [ProtoMember(4)] public List<pb_rank_medal_player> players { get; } = [];
    [ProtoMember(5)] public int max_rank { get; set; }
}

[ProtoContract]
public sealed class pb_rank_character_player : Extensible, IRankLine
{
    [ProtoMember(1)] public int rank_pos { get; set; }
    [ProtoMember(2)] public long player_id { get; set; }
    [ProtoMember(3), DefaultValue("")] public string name { get; set; } = "";
    [ProtoMember(4)] public int facelook { get; set; }
    [ProtoMember(5)] public int level { get; set; }
    [ProtoMember(6)] public int character_id { get; set; }
    [ProtoMember(7)] public int score { get; set; }
}

/// <summary>
/// There is a separate ranking for each character_id, so the range alone does not identify a page.
/// The id takes number 1 and moves beg_rank to 2 and end_rank to 3.
/// </summary>
[ProtoContract]
public sealed class rank_character_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int beg_rank { get; set; }
    [ProtoMember(3, IsRequired = true)] public int end_rank { get; set; }
}

[ProtoContract]
public sealed class rank_character_toc : Extensible, IRankPage<pb_rank_character_player>
{
    /// <summary>
    /// Echoes the hero asked for. IRankPage does not expose it, so check it on the concrete type
    /// before showing a page, or a late answer for one hero could appear under another.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; }
    /// <summary>
    /// Here rank_pos comes before the range, while rank_survival_toc has it after. A survival page
    /// with range 1 to 20 and own place 57, read as this type, would give rank_pos 1, beg_rank 20
    /// and end_rank 57.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int rank_pos { get; set; }
    [ProtoMember(3, IsRequired = true)] public int beg_rank { get; set; }
    [ProtoMember(4, IsRequired = true)] public int end_rank { get; set; }
    [ProtoMember(5)] public List<pb_rank_character_player> players { get; } = [];
    [ProtoMember(6, IsRequired = true)] public int max_rank { get; set; }
}

[ProtoContract]
public sealed class pb_rank_survival_player : Extensible, IRankLine
{
    [ProtoMember(1)] public int rank_pos { get; set; }
    [ProtoMember(2)] public long player_id { get; set; }
    [ProtoMember(3), DefaultValue("")] public string name { get; set; } = "";
    [ProtoMember(4)] public int facelook { get; set; }
    [ProtoMember(5)] public int level { get; set; }
    [ProtoMember(6)] public int win_count { get; set; }
    [ProtoMember(7)] public int total_count { get; set; }
}

[ProtoContract]
public sealed class rank_survival_tos : Extensible
{
    /// <summary>
    /// Selects which survival ranking is meant and is repeated in rank_survival_toc, so pages of
    /// different rankings can be kept apart.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int rank_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int beg_rank { get; set; }
    [ProtoMember(3, IsRequired = true)] public int end_rank { get; set; }
}

[ProtoContract]
public sealed class rank_survival_toc : Extensible, IRankPage<pb_rank_survival_player>
{
    [ProtoMember(1, IsRequired = true)] public int rank_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int beg_rank { get; set; }
    [ProtoMember(3, IsRequired = true)] public int end_rank { get; set; }
    [ProtoMember(4, IsRequired = true)] public int rank_pos { get; set; }
    [ProtoMember(5)] public List<pb_rank_survival_player> players { get; } = [];
    [ProtoMember(6, IsRequired = true)] public int max_rank { get; set; }
}

/// <summary>Three numbers about a player's rank. The client neither sends nor reads this record.</summary>
[ProtoContract]
public sealed class pb_rank_player_pair : Extensible
{
    /// <summary>
    /// None of the three is required, so zeros are left out and a record of three zeros has an
    /// empty body.
    /// </summary>
    [ProtoMember(1)] public int v1 { get; set; }
    [ProtoMember(2)] public int v2 { get; set; }
    [ProtoMember(3)] public int v3 { get; set; }
}
