/*
 * Defines the protobuf-net contracts that carry a player's state, with no logic of their own.
 * pb_player is the full snapshot and nests the currency, daily and hero records, while the
 * update_, add_ and del_ messages carry single parts of it, so a holder of the snapshot can be
 * brought up to date piece by piece. On the wire a field is known by its ProtoMember number, so a
 * property can be renamed freely, but changing a number or type breaks the exchange with the other
 * side. The Extensible base keeps fields with unknown numbers and writes them back when the object
 * is serialized again.
 */
using System.Collections.Generic;
using ProtoBuf;

namespace DravNet;

// Messages about the player's profile, currencies, heroes, talent sheets, skins and numeric attributes.

[ProtoContract]
public sealed class pb_player : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    /// <summary>
    /// Nothing initializes this, so it is null until assigned, and protobuf-net writes no field for
    /// a null reference even with IsRequired. Code that builds a pb_player must set name,
    /// currency_info and daily_data before serializing.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public string name { get; set; }
    [ProtoMember(3, IsRequired = true)] public int facelook { get; set; } // avatar id
    [ProtoMember(4, IsRequired = true)] public int level { get; set; }
    [ProtoMember(5, IsRequired = true)] public int exp { get; set; }
    [ProtoMember(6, IsRequired = true)] public pb_currency_info currency_info { get; set; }
    [ProtoMember(7, IsRequired = true)] public int praise_count { get; set; }
    /// <summary>
    /// There is no setter, so protobuf-net adds the elements it reads to the list made by the
    /// initializer. Deserializing into an object that already holds heroes therefore appends to
    /// them instead of replacing them.
    /// </summary>
    [ProtoMember(8)] public List<pb_character_info> character_list { get; } = [];
    [ProtoMember(9, IsRequired = true)] public pb_daily_data daily_data { get; set; }
    /// <summary>
    /// Signed here but unsigned in update_mask_toc. Both encode to the same varint, so only the C#
    /// view differs: with all 64 bits set this one reads as -1 and the other as
    /// 18446744073709551615. Convert with an unchecked cast, because a checked one throws when the
    /// top bit is set.
    /// </summary>
    [ProtoMember(10, IsRequired = true)] public long mask { get; set; } // 64 flag bits
    [ProtoMember(11, IsRequired = true)] public int stage { get; set; } // tutorial stage
    [ProtoMember(12, IsRequired = true)] public int tag { get; set; }
    [ProtoMember(13, IsRequired = true)] public int star { get; set; } // rank level
    [ProtoMember(14, IsRequired = true)] public int testmode { get; set; }
}

/// <summary>
/// Shared by balances, rewards and store prices. The type does not say whether its amounts are
/// totals or differences; that follows from the member that holds it, such as currency_info or
/// currency_reward.
/// </summary>
[ProtoContract]
public sealed class pb_currency_info : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int gold { get; set; }
    [ProtoMember(2, IsRequired = true)] public int diamond { get; set; }
    [ProtoMember(3, IsRequired = true)] public int ticket { get; set; }
}

/// <summary>
/// IsRequired makes protobuf-net write zeros too: a day with no exp and no gold still encodes to
/// the four bytes 08 00 10 00.
/// </summary>
[ProtoContract]
public sealed class pb_daily_data : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int exp { get; set; }
    [ProtoMember(2, IsRequired = true)] public int gold { get; set; }
}

/// <summary>A hero that the player owns.</summary>
[ProtoContract]
public sealed class pb_character_info : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int level { get; set; }
    [ProtoMember(3, IsRequired = true)] public int exp { get; set; }
    [ProtoMember(4, IsRequired = true)] public int value { get; set; }
    [ProtoMember(5, IsRequired = true)] public int effective_time { get; set; }
    /// <summary>
    /// A sheet has no id of its own, only a name that may repeat, so the save and del messages
    /// point at a sheet by character_id plus index. Keep the order of this list intact.
    /// </summary>
    [ProtoMember(6)] public List<pb_character_talent_sheet> sheet_list { get; } = [];
    /// <summary>
    /// A bare id with no check against skin_list; look up the entry there to learn its
    /// effective_time.
    /// </summary>
    [ProtoMember(7, IsRequired = true)] public int skin_id { get; set; }
    [ProtoMember(8)] public List<pb_character_skin> skin_list { get; } = [];
    [ProtoMember(9, IsRequired = true)] public bool is_forbid { get; set; }
    [ProtoMember(10, IsRequired = true)] public int score { get; set; }
    [ProtoMember(11, IsRequired = true)] public int revise_level { get; set; }
}

[ProtoContract]
public sealed class pb_character_skin : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int skin_id { get; set; }
    /// <summary>
    /// Zero has a meaning here, and IsRequired makes sure it is written explicitly instead of being
    /// left out as a default.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int effective_time { get; set; } // 0 for a permanent skin
}

[ProtoContract]
public sealed class pb_character_talent_sheet : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string name { get; set; }
    [ProtoMember(2, IsRequired = true)] public pb_character_talent talent { get; set; }
}

/// <summary>
/// These members lack IsRequired, so a zero is left out and comes back as 0 on reading. With
/// talent1 = 3 and the rest 0 the body is just 08 03; with four zeros it is empty, yet the
/// enclosing sheet still writes a talent field of length 0.
/// </summary>
[ProtoContract]
public sealed class pb_character_talent : Extensible
{
    [ProtoMember(1)] public int talent1 { get; set; }
    [ProtoMember(2)] public int talent2 { get; set; }
    [ProtoMember(3)] public int talent3 { get; set; }
    [ProtoMember(4)] public int talent4 { get; set; }
}

/// <summary>
/// A protobuf body holds no type name. A skilldegree of 5 here and a score of 5 in update_score_toc
/// both encode to 08 05, so the receiver must learn the message type from outside the body.
/// </summary>
[ProtoContract] public sealed class update_skilldegree_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int skilldegree { get; set; } }
/// <summary>
/// Holds the complete set of bits and no hint of which ones changed. A reader that needs the
/// difference can XOR it with the old value: 0110 against 0100 gives 0010.
/// </summary>
[ProtoContract] public sealed class update_mask_toc : Extensible { [ProtoMember(1, IsRequired = true)] public ulong mask { get; set; } }
[ProtoContract] public sealed class update_score_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int score { get; set; } }
[ProtoContract] public sealed class modify_player_name_tos : Extensible { [ProtoMember(1, IsRequired = true)] public string name { get; set; } }
[ProtoContract] public sealed class modify_player_name_toc : Extensible { [ProtoMember(1, IsRequired = true)] public string name { get; set; } }
[ProtoContract] public sealed class modify_facelook_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int facelook { get; set; } }
[ProtoContract] public sealed class modify_facelook_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int facelook { get; set; } }
[ProtoContract] public sealed class lookup_player_tos : Extensible { [ProtoMember(1, IsRequired = true)] public long player_id { get; set; } }
/// <summary>
/// Returns the same full record as the player's own snapshot, nested lists included, so a field
/// added to pb_player also shows up in lookups.
/// </summary>
[ProtoContract] public sealed class lookup_player_toc : Extensible { [ProtoMember(1, IsRequired = true)] public pb_player player { get; set; } }

/// <summary>
/// Level and exp arrive together, so replace both in one step; a new exp paired with the old level
/// would show wrong progress.
/// </summary>
[ProtoContract]
public sealed class update_level_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int level { get; set; }
    [ProtoMember(2, IsRequired = true)] public int exp { get; set; }
}

[ProtoContract] public sealed class update_stage_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int stage { get; set; } } // tutorial step
[ProtoContract] public sealed class update_stage_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int stage { get; set; } }
[ProtoContract] public sealed class update_praise_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int praise_count { get; set; } }
/// <summary>
/// Has the same layout as add_character_toc, so the bytes cannot tell the two apart; the message
/// type alone decides how the records are applied.
/// </summary>
[ProtoContract] public sealed class update_character_list_toc : Extensible { [ProtoMember(1)] public List<pb_character_info> character_list { get; } = []; }
[ProtoContract] public sealed class add_character_toc : Extensible { [ProtoMember(1)] public List<pb_character_info> character_list { get; } = []; }
/// <summary>
/// Ids are enough here, because the holder finds the hero to drop by
/// pb_character_info.character_id.
/// </summary>
[ProtoContract] public sealed class del_character_toc : Extensible { [ProtoMember(1)] public List<int> character_ids { get; } = []; }

[ProtoContract]
public sealed class player_reward_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int type { get; set; }
    [ProtoMember(2, IsRequired = true)] public int exp { get; set; }
    [ProtoMember(3)] public List<int> maps { get; } = [];
    [ProtoMember(4)] public List<int> characters { get; } = [];
    [ProtoMember(5)] public List<pb_character_reward> character_rewards { get; } = [];
    /// <summary>
    /// The lists around it vanish from the wire when empty, but this is a required object: set it
    /// even when no currency is granted, with its amounts at 0.
    /// </summary>
    [ProtoMember(6, IsRequired = true)] public pb_currency_info currency_reward { get; set; }
    [ProtoMember(7)] public List<pb_item> items { get; } = [];
    [ProtoMember(8)] public List<pb_character_skin> skins { get; } = [];
    [ProtoMember(9)] public List<int> facelooks { get; } = [];
}

[ProtoContract]
public sealed class pb_character_reward : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int add_value { get; set; }
}

/// <summary>
/// Used for the bag, rewards, item use and store data alike, so a change to its fields reaches all
/// of those messages.
/// </summary>
[ProtoContract]
public sealed class pb_item : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int stack { get; set; }
    [ProtoMember(3, IsRequired = true)] public int add_time { get; set; }
}

[ProtoContract]
public sealed class buy_character_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int currency_type { get; set; } // currency to pay with
}

[ProtoContract] public sealed class buy_character_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int character_id { get; set; } }
[ProtoContract] public sealed class update_currency_toc : Extensible { [ProtoMember(1, IsRequired = true)] public pb_currency_info currency_info { get; set; } }
[ProtoContract] public sealed class update_daily_data_toc : Extensible { [ProtoMember(1, IsRequired = true)] public pb_daily_data daily_data { get; set; } }

/// <summary>
/// Names the player concerned, unlike modify_player_name_toc, which carries only the name.
/// </summary>
[ProtoContract]
public sealed class update_player_name_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string name { get; set; }
}

[ProtoContract] public sealed class add_talent_sheet_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int character_id { get; set; } }
/// <summary>
/// Gives only the hero, not the new sheet's content or index.
/// </summary>
[ProtoContract] public sealed class add_talent_sheet_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int character_id { get; set; } }

/// <summary>
/// Carries the whole sheet, not a change to it: name and talent must both be filled, and a talent
/// left at 0 arrives as 0.
/// </summary>
[ProtoContract]
public sealed class save_talent_sheet_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int index { get; set; }
    [ProtoMember(3, IsRequired = true)] public string name { get; set; }
    [ProtoMember(4, IsRequired = true)] public pb_character_talent talent { get; set; }
}

[ProtoContract]
public sealed class save_talent_sheet_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int index { get; set; }
    [ProtoMember(3, IsRequired = true)] public string name { get; set; }
    [ProtoMember(4, IsRequired = true)] public pb_character_talent talent { get; set; }
}

[ProtoContract]
public sealed class del_talent_sheet_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int index { get; set; }
}

[ProtoContract]
public sealed class del_talent_sheet_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int index { get; set; }
}

/// <summary>
/// Serializes to zero bytes, but still needs ProtoContract, since protobuf-net refuses a type for
/// which it has no contract.
/// </summary>
[ProtoContract] public sealed class get_free_character_tos : Extensible;
[ProtoContract] public sealed class get_free_character_toc : Extensible { [ProtoMember(1)] public List<int> character_ids { get; } = []; }

[ProtoContract]
public sealed class select_character_skin_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int skin_id { get; set; }
}

[ProtoContract]
public sealed class select_character_skin_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int character_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int skin_id { get; set; }
}

[ProtoContract] public sealed class get_facelook_list_tos : Extensible;
[ProtoContract] public sealed class get_facelook_list_toc : Extensible { [ProtoMember(1)] public List<int> list { get; } = []; }

/// <summary>
/// The list that holds these pairs does not stop a key from appearing twice, so when filling a
/// dictionary from it use the indexer, where the last value wins, instead of Add, which throws.
/// </summary>
[ProtoContract]
public sealed class pb_attr : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int key { get; set; }
    [ProtoMember(2, IsRequired = true)] public int value { get; set; }
}

/// <summary>
/// Same layout as get_attr_list_toc, which answers a get_attr_list_tos; this one has no request
/// type of its own.
/// </summary>
[ProtoContract] public sealed class sync_attrs_toc : Extensible { [ProtoMember(1)] public List<pb_attr> attrs { get; } = []; }
[ProtoContract] public sealed class get_attr_list_tos : Extensible;
[ProtoContract] public sealed class get_attr_list_toc : Extensible { [ProtoMember(1)] public List<pb_attr> attrs { get; } = []; }

[ProtoContract]
public sealed class pb_buff : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int effect { get; set; }
    [ProtoMember(3, IsRequired = true)] public int expire_time { get; set; }
    [ProtoMember(4, IsRequired = true)] public int ratio { get; set; }
}

[ProtoContract] public sealed class get_buff_list_tos : Extensible;
[ProtoContract] public sealed class get_buff_list_toc : Extensible { [ProtoMember(1)] public List<pb_buff> buff_list { get; } = []; }

[ProtoContract]
public sealed class pb_key_value : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int key { get; set; }
    [ProtoMember(2, IsRequired = true)] public int value { get; set; }
}

[ProtoContract] public sealed class get_value_list_tos : Extensible { [ProtoMember(1)] public List<int> keys { get; } = []; } // key 1: timer-bonus cooldown
/// <summary>
/// Each value comes with its key, so match entries by key and not by their position in the
/// requested keys.
/// </summary>
[ProtoContract] public sealed class get_value_list_toc : Extensible { [ProtoMember(1)] public List<pb_key_value> list { get; } = []; }
