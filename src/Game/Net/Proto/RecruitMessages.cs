/*
 * Defines the protobuf-net contracts for recruit codes, recruitment rewards and tutorial progress.
 * The types only hold data; a request such as get_recruited_data_tos is answered by the toc type
 * of the same stem. A type with no fields serialises to zero bytes, so the kind of message has to
 * travel outside the body. The ProtoMember numbers identify fields on the wire: a property can be
 * renamed without changing the bytes, but not renumbered.
 */
using System.Collections.Generic;
using ProtoBuf;

namespace DravNet;

// Messages about recruiting players, and about the tutorials that new players have finished.

[ProtoContract]
public sealed class pb_general_player : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long player_id { get; set; }
    [ProtoMember(2, IsRequired = true)] public string name { get; set; }
    [ProtoMember(3, IsRequired = true)] public int facelook { get; set; }
    [ProtoMember(4, IsRequired = true)] public int level { get; set; }
}

[ProtoContract]
public sealed class pb_recruited_player : Extensible
{
    [ProtoMember(1, IsRequired = true)] public pb_general_player general_layer { get; set; }
    [ProtoMember(2, IsRequired = true)] public int exp_gains { get; set; }
}

[ProtoContract]
public sealed class pb_recruit_reward : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int id { get; set; }
    [ProtoMember(2, IsRequired = true)] public int type { get; set; }
    /// <summary>
    /// Required members are written even at 0, so a reward with no progress still sends cur_count 0
    /// next to its total_count.
    /// </summary>
    [ProtoMember(3, IsRequired = true)] public int cur_count { get; set; }
    [ProtoMember(4, IsRequired = true)] public int total_count { get; set; }
}

[ProtoContract]
public sealed class pb_recruited_data : Extensible
{
    /// <summary>
    /// protobuf-net adds the received items to this existing list, which is why no setter is
    /// needed. An empty list leaves no bytes, so it reads the same as a missing one.
    /// </summary>
    [ProtoMember(1)] public List<pb_recruited_player> recruited_player_list { get; } = [];
    [ProtoMember(2)] public List<int> reward_id_list { get; } = [];
    [ProtoMember(3)] public List<pb_recruit_reward> recruit_reward_list { get; } = [];
}

[ProtoContract] public sealed class get_recruiter_code_tos : Extensible;
[ProtoContract] public sealed class get_recruiter_code_toc : Extensible { [ProtoMember(1, IsRequired = true)] public string recruit_code { get; set; } }
[ProtoContract] public sealed class accept_recruit_tos : Extensible { [ProtoMember(1, IsRequired = true)] public string recruit_code { get; set; } }
[ProtoContract] public sealed class accept_recruit_toc : Extensible;
[ProtoContract] public sealed class get_recruited_data_tos : Extensible;

[ProtoContract]
public sealed class get_recruited_data_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public pb_recruited_data recruited_data { get; set; }
}

[ProtoContract] public sealed class finish_recruit_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int recruit_reward_id { get; set; } }
/// <summary>
/// The reply repeats the reward id, so it can be applied without remembering which request it
/// answers.
/// </summary>
[ProtoContract] public sealed class finish_recruit_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int recruit_reward_id { get; set; } }
[ProtoContract] public sealed class get_newplayer_guild_list_tos : Extensible;

[ProtoContract]
public sealed class get_newplayer_guild_list_toc : Extensible
{
    /// <summary>
    /// A list of pairs, unlike a dictionary, does not stop the same tutorial type from appearing
    /// twice.
    /// </summary>
    [ProtoMember(1)] public List<pb_attr> newplayer_guild_list { get; } = []; // key: tutorial type; value: count
}

[ProtoContract]
public sealed class add_newplayer_guild_type_count_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int tutorial_type { get; set; }
}

[ProtoContract]
public sealed class add_newplayer_guild_type_count_toc : Extensible
{
    /// <summary>
    /// Names the tutorial type but not its new count, so a count taken from
    /// get_newplayer_guild_list_toc is not refreshed by this message alone.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int tutorial_type { get; set; }
}

[ProtoContract] public sealed class get_newplayer_teaching_record_tos : Extensible;
[ProtoContract] public sealed class get_newplayer_teaching_record_toc : Extensible { [ProtoMember(1)] public List<int> records { get; } = []; }
[ProtoContract] public sealed class finish_newplayer_teaching_tos : Extensible { [ProtoMember(1, IsRequired = true)] public int teach_id { get; set; } }
[ProtoContract] public sealed class finish_newplayer_teaching_toc : Extensible { [ProtoMember(1, IsRequired = true)] public int teach_id { get; set; } }
