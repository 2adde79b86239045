/*
 * Defines the protobuf-net contracts for what a player owns, receives, buys and completes. Most
 * exchanges pair a _tos type, which holds the parameters of a request, with a _toc type, which
 * holds the result; sync_, notify_ and receive_ types have no request and bring changes unasked.
 * Several results only echo an id or type, so the receiver has to find the matching record in a
 * list it got earlier, such as a mail from get_mail_list_toc. pb_item and pb_currency_info are
 * shared with the player messages, so their layouts must stay in step with both uses.
 */
using System.Collections.Generic;
using ProtoBuf;

namespace DravNet;

// Messages about bag, mail, store, tasks, achievements and rewards.

[ProtoContract] public sealed class get_bag_tos : Extensible;
[ProtoContract] public sealed class get_bag_toc : Extensible { [ProtoMember(1)] public List<pb_item> list { get; } = []; }

[ProtoContract]
public sealed class use_item_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int item_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int num { get; set; }
    /// <summary>
    /// The list keeps its order on the wire, and zeros inside it are written as well, so arguments
    /// can be read by position. An empty list writes nothing and reads back as empty.
    /// </summary>
    [ProtoMember(3)] public List<int> args { get; } = [];
}

[ProtoContract]
public sealed class use_item_toc : Extensible
{
    [ProtoMember(1)] public List<pb_item> list { get; } = [];
    /// <summary>
    /// Null when the field is absent, so check it before use. Null means that no currency data
    /// came, which differs from an object whose three amounts are 0.
    /// </summary>
    [ProtoMember(2)] public pb_currency_info? currency { get; set; }
    [ProtoMember(3)] public List<int> args { get; } = [];
}

/// <summary>
/// Names the item and how many to sell, but no price; the echo in sell_item_toc does not give the
/// proceeds either.
/// </summary>
[ProtoContract]
public sealed class sell_item_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int item_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int num { get; set; }
}

[ProtoContract]
public sealed class sell_item_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int item_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int num { get; set; }
}

/// <summary>
/// Carries item records in the same layout as get_bag_toc, so the receiver must go by the message
/// type to know which of the two it has.
/// </summary>
[ProtoContract] public sealed class sync_item_list_toc : Extensible { [ProtoMember(1)] public List<pb_item> list { get; } = []; }

/// <summary>
/// Not interchangeable with pb_item: it has no add_time, and its amount is called number instead of
/// stack. Copy the two fields one by one when turning an attachment into a bag entry.
/// </summary>
[ProtoContract]
public sealed class pb_mail_item : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int item_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int number { get; set; }
}

[ProtoContract]
public sealed class pb_mail : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int mail_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int type { get; set; }
    [ProtoMember(3, IsRequired = true)] public int sender_id { get; set; }
    [ProtoMember(4, IsRequired = true)] public string sender_name { get; set; }
    [ProtoMember(5, IsRequired = true)] public string title { get; set; }
    [ProtoMember(6, IsRequired = true)] public string content { get; set; }
    [ProtoMember(7, IsRequired = true)] public int create_time { get; set; } // seconds since 1970 UTC
    /// <summary>
    /// Relative to the moment the message was built, so it goes stale while the object is held.
    /// Note the time of arrival and subtract what has passed: 3600 on arrival leaves 3000 after ten
    /// minutes.
    /// </summary>
    [ProtoMember(8, IsRequired = true)] public int surplus_time { get; set; } // seconds left
    [ProtoMember(9, IsRequired = true)] public bool is_read { get; set; }
    [ProtoMember(10, IsRequired = true)] public bool is_receive { get; set; }
    /// <summary>
    /// The attachment is spread over exp, gold, ticket and items. With the three numbers at 0 and
    /// the list empty, the mail carries nothing to collect.
    /// </summary>
    [ProtoMember(11, IsRequired = true)] public int exp { get; set; }
    [ProtoMember(12, IsRequired = true)] public int gold { get; set; }
    [ProtoMember(13, IsRequired = true)] public int ticket { get; set; }
    [ProtoMember(14)] public List<pb_mail_item> items { get; } = [];
}

[ProtoContract] public sealed class get_mail_list_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int type { get; set; } }

[ProtoContract]
public sealed class get_mail_list_toc : Extensible
{
    /// <summary>
    /// Repeats the requested type, so a result can be matched to its request even when mail_list is
    /// empty and leaves no trace on the wire.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int type { get; set; }
    [ProtoMember(2)] public List<pb_mail> mail_list { get; } = [];
}

[ProtoContract] public sealed class get_mail_attachment_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int mail_id { get; set; } }
/// <summary>
/// Returns only the id, not what was attached; the amounts have to be taken from the pb_mail
/// already held. A client that has dropped that mail cannot show what it received.
/// </summary>
[ProtoContract] public sealed class get_mail_attachment_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int mail_id { get; set; } }
[ProtoContract] public sealed class read_mail_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int mail_id { get; set; } }
[ProtoContract] public sealed class read_mail_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int mail_id { get; set; } }
[ProtoContract] public sealed class del_mail_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int mail_id { get; set; } }
[ProtoContract] public sealed class del_mail_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int mail_id { get; set; } }
/// <summary>
/// Carries one complete pb_mail, which can be added to a list obtained through get_mail_list_toc;
/// use mail_id to avoid adding the same mail twice.
/// </summary>
[ProtoContract] public sealed class receive_mail_toc : Extensible { [ProtoMember(1, IsRequired = true)] public pb_mail mail { get; set; } }

[ProtoContract]
public sealed class pb_store_item : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int commodity_id { get; set; }
    /// <summary>
    /// Holds one amount for each of the three currencies, and buy_commodity_tos.currency_type says
    /// which of them is to be paid.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public pb_currency_info price { get; set; }
    [ProtoMember(3, IsRequired = true)] public int added_time { get; set; }
    [ProtoMember(4, IsRequired = true)] public int tag_type { get; set; }
    /// <summary>
    /// Optional, so it is null for an item sent without an old price; test for null before showing
    /// a comparison with price.
    /// </summary>
    [ProtoMember(5)] public pb_currency_info? price_old { get; set; }
    /// <summary>
    /// Without IsRequired a 0 is not written, so no time left and no value sent look the same to
    /// the reader.
    /// </summary>
    [ProtoMember(6)] public int discount_left_time { get; set; }
}

[ProtoContract]
public sealed class pb_store : Extensible
{
    [ProtoMember(1)] public List<pb_store_item> item_list { get; } = [];
    [ProtoMember(2)] public int refresh_time { get; set; }
}

/// <summary>
/// Wrapping the list in its own message keeps two cases apart that a bare list would merge: a null
/// store_opt_data means none was sent, while an object with an empty list means it was sent without
/// items.
/// </summary>
[ProtoContract] public sealed class pb_store_opt_data : Extensible { [ProtoMember(1)] public List<pb_item> list { get; } = []; }
[ProtoContract] public sealed class get_store_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int store_type { get; set; } }

[ProtoContract]
public sealed class get_store_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int store_type { get; set; }
    /// <summary>
    /// Must be assigned before serializing. A store with no items and a refresh_time of 0 has an
    /// empty body, but the field itself is still written, so the reader gets an object and not
    /// null.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public pb_store store { get; set; }
    [ProtoMember(3)] public pb_store_opt_data? store_opt_data { get; set; }
}

/// <summary>
/// A commodity is named by store_type and commodity_id together, so pass the store_type of the
/// get_store_toc that listed it.
/// </summary>
[ProtoContract]
public sealed class buy_commodity_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int store_type { get; set; }
    [ProtoMember(2, IsRequired = true)] public int commodity_id { get; set; }
    [ProtoMember(3, IsRequired = true)] public int currency_type { get; set; }
}

[ProtoContract]
public sealed class buy_commodity_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int store_type { get; set; }
    [ProtoMember(2, IsRequired = true)] public int commodity_id { get; set; }
}

[ProtoContract]
public sealed class pb_task : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int type { get; set; }
    /// <summary>
    /// Progress is cur_count out of total_count. Both are ints, so 3 / 5 gives 0 in C#; multiply
    /// first, as in 3 * 100 / 5 = 60, and guard against a total of 0.
    /// </summary>
    [ProtoMember(3, IsRequired = true)] public int cur_count { get; set; }
    [ProtoMember(4, IsRequired = true)] public int total_count { get; set; }
}

[ProtoContract] public sealed class get_task_list_tos : Extensible;

[ProtoContract]
public sealed class get_task_list_toc : Extensible
{
    [ProtoMember(1)] public List<pb_task> task_list { get; } = [];
    /// <summary>
    /// Always written, even when task_list is empty: no tasks and a count of 2 encode to 10 02.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int refresh_count { get; set; }
}

[ProtoContract] public sealed class finish_task_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int task_id { get; set; } }
[ProtoContract] public sealed class finish_task_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int task_id { get; set; } }
[ProtoContract] public sealed class refresh_random_task_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int task_id { get; set; } }
/// <summary>
/// Returns a list of tasks although the request names one task_id, so handle any number of entries,
/// including none.
/// </summary>
[ProtoContract] public sealed class refresh_random_task_toc : Extensible { [ProtoMember(1)] public List<pb_task> task_list { get; } = []; }
[ProtoContract] public sealed class sync_task_toc : Extensible { [ProtoMember(1)] public List<pb_task> task_list { get; } = []; }

/// <summary>Progress in a task that only the client can observe.</summary>
[ProtoContract]
public sealed class client_authority_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int type { get; set; }
    /// <summary>
    /// What the numbers stand for depends on type, so sender and receiver must agree on count and
    /// order for each type.
    /// </summary>
    [ProtoMember(2)] public List<int> args { get; } = [];
}

[ProtoContract] public sealed class client_authority_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int type { get; set; } }
[ProtoContract] public sealed class claim_charge_reward_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int charge_reward_id { get; set; } }
[ProtoContract] public sealed class claim_charge_reward_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int charge_reward_id { get; set; } }
[ProtoContract] public sealed class get_charge_reward_tos : Extensible;

/// <summary>Ids of the rewards for charging the account that the player has already taken.</summary>
[ProtoContract] public sealed class get_charge_reward_toc : Extensible { [ProtoMember(1)] public List<int> finished_id_list { get; } = []; }

[ProtoContract]
public sealed class pb_achievement : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int type { get; set; }
    [ProtoMember(3, IsRequired = true)] public int cur_count { get; set; }
    [ProtoMember(4, IsRequired = true)] public int total_count { get; set; }
}

[ProtoContract]
public sealed class pb_accomplished_achievement : Extensible
{
    /// <summary>
    /// Matches pb_achievement.id in meaning only through the number; this record has no type or
    /// counts.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int accomplished_time { get; set; }
}

[ProtoContract] public sealed class get_achievement_list_tos : Extensible;

[ProtoContract]
public sealed class get_achievement_list_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int achievement_level { get; set; }
    [ProtoMember(2, IsRequired = true)] public int achievement_exp { get; set; }
    [ProtoMember(3)] public List<pb_achievement> achievement_list { get; } = [];
    [ProtoMember(4)] public List<pb_accomplished_achievement> accomplished_achievements { get; } = [];
    /// <summary>
    /// Full records here, whereas modify_show_achievement_ids_toc sends bare ids. After such a
    /// change, look up each id in accomplished_achievements to get its accomplished_time.
    /// </summary>
    [ProtoMember(5)] public List<pb_accomplished_achievement> show_achievements { get; } = [];
}

[ProtoContract]
public sealed class update_achievement_level_exp_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int level { get; set; }
    [ProtoMember(2, IsRequired = true)] public int exp { get; set; }
}

/// <summary>
/// Same numbers and types as pb_accomplished_achievement, but the id is named achievement_id, so
/// copy the fields to add the entry to a held list.
/// </summary>
[ProtoContract]
public sealed class notify_accomplish_achievement_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int achievement_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int accomplished_time { get; set; }
}

[ProtoContract]
public sealed class modify_show_achievement_ids_tos : Extensible
{
    /// <summary>
    /// The type does not enforce the number of slots. Zeros inside a list are written, so 7, 0, 9
    /// arrives as three elements with 9 still in third place.
    /// </summary>
    [ProtoMember(1)] public List<int> show_achievement_ids { get; } = []; // three slots
}

[ProtoContract] public sealed class modify_show_achievement_ids_toc : Extensible { [ProtoMember(1)] public List<int> show_achievement_ids { get; } = []; }
[ProtoContract] public sealed class get_activity_info_tos : Extensible;
[ProtoContract] public sealed class get_activity_info_toc : Extensible { [ProtoMember(1)] public List<int> activity_list { get; } = []; }
[ProtoContract] public sealed class update_rank_medal_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int medal { get; set; } }
[ProtoContract] public sealed class get_rank_medal_reward_log_tos : Extensible;
[ProtoContract] public sealed class get_rank_medal_reward_log_toc : Extensible { [ProtoMember(1)] public List<int> log_reward_list { get; } = []; }
[ProtoContract] public sealed class rank_medal_reward_tos : Extensible;
/// <summary>
/// Named rank_medal here but medal in update_rank_medal_toc, although both are field 1 and encode
/// alike.
/// </summary>
[ProtoContract] public sealed class rank_medal_reward_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int rank_medal { get; set; } }
[ProtoContract] public sealed class exchange_cdkey_tos : Extensible { [ProtoMember(1, IsRequired = true)] public string cdkey { get; set; } }
/// <summary>
/// The number is 2 and there is no field 1. Keep it: renumbering to 1 would make the reader miss
/// the value and leave result at false.
/// </summary>
[ProtoContract] public sealed class exchange_cdkey_toc : Extensible { [ProtoMember(2, IsRequired = true)] public bool result { get; set; } }
[ProtoContract] public sealed class claim_sign_reward_tos : Extensible;
/// <summary>
/// Has no fields, so its arrival is all it tells; it does not say what was granted.
/// </summary>
[ProtoContract] public sealed class claim_sign_reward_toc : Extensible;
/// <summary>
/// The type does not tell how long to wait until the next claim; that is read through
/// get_value_list_tos with key 1.
/// </summary>
[ProtoContract] public sealed class claim_timer_bonus_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int timer_bonus_type { get; set; } }
[ProtoContract] public sealed class claim_timer_bonus_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int timer_bonus_type { get; set; } }
