/*
 * Defines the records that client and server exchange during a session: those ending in tos go to
 * the server, those ending in toc come back. ProtoUtil turns them into bytes and back. It finds
 * them by their ProtoContract attribute when it compiles the serializer and creates each one
 * without arguments, so they need a parameterless constructor. Route.On derives the kind of an
 * incoming message from the class name, so a toc class renamed without its OpCode makes Enum.Parse
 * throw. Member numbers identify the fields on the wire and must stay the same on both sides.
 */
using System.Collections.Generic;
using System.ComponentModel;
using ProtoBuf;

namespace DravNet;

// Messages for log-in, heartbeat, reconnection, log-out and refused requests.

[ProtoContract]
public sealed class pb_version : Extensible
{
    /// <summary>
    /// IsRequired makes protobuf-net write a value even when it equals the type's default, but a
    /// null string is still left out. Reading does not check that a required field has come, so
    /// this stays null if the sender omitted it.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public string version { get; set; }
    [ProtoMember(2, IsRequired = true)] public int build { get; set; }
}

/// <summary>The player's account and platform, as the account service has reported them.</summary>
[ProtoContract]
public sealed class pb_platform_info : Extensible
{
    /// <summary>
    /// A text equal to its DefaultValue is not sent, and the initializer gives the reader that same
    /// value when the field is missing. Attribute and initializer must therefore agree, here and in
    /// the members below.
    /// </summary>
    [ProtoMember(1), DefaultValue("")] public string token { get; set; } = "";
    [ProtoMember(2), DefaultValue("")] public string app_uid { get; set; } = ""; // account user id
    [ProtoMember(3), DefaultValue("")] public string type { get; set; } = ""; // account type
    [ProtoMember(4), DefaultValue("")] public string platform { get; set; } = "";
    [ProtoMember(5), DefaultValue("")] public string game_id { get; set; } = ""; // fixed product id (a setting)
    [ProtoMember(6), DefaultValue("")] public string pack_name { get; set; } = "";
    [ProtoMember(7), DefaultValue("")] public string channel_id { get; set; } = "";
    [ProtoMember(8), DefaultValue("")] public string idfa { get; set; } = "";
    [ProtoMember(9), DefaultValue("")] public string android_id { get; set; } = "";
    [ProtoMember(10), DefaultValue("")] public string google_aid { get; set; } = "";
    [ProtoMember(11), DefaultValue("")] public string os_type { get; set; } = "";
    [ProtoMember(12), DefaultValue("")] public string os_version { get; set; } = "";
    [ProtoMember(13), DefaultValue("")] public string app_version { get; set; } = "";
    [ProtoMember(14), DefaultValue("")] public string device_model { get; set; } = "";
    [ProtoMember(15), DefaultValue("")] public string open_id { get; set; } = ""; // current SDK user id
    [ProtoMember(16), DefaultValue("")] public string app_id { get; set; } = "";
}

/// <summary>
/// Numbers and flags go on the wire even at 0 or false, because the members are required. A text
/// left null is dropped without an error, so the sender has to fill each one.
/// </summary>
[ProtoContract]
public sealed class pb_device_info : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string os { get; set; } // OS type from the SDK bridge
    [ProtoMember(2, IsRequired = true)] public string name { get; set; }
    [ProtoMember(3, IsRequired = true)] public string type { get; set; } // device type name
    [ProtoMember(4, IsRequired = true)] public string model { get; set; }
    [ProtoMember(5, IsRequired = true)] public int max_texture_size { get; set; }
    [ProtoMember(6, IsRequired = true)] public int system_memory_size { get; set; } // megabytes
    [ProtoMember(7, IsRequired = true)] public int graphics_memory_size { get; set; } // megabytes
    [ProtoMember(8, IsRequired = true)] public string version { get; set; } // version, " Build:", build number
    [ProtoMember(9, IsRequired = true)] public string deviceUniqueIdentifier { get; set; }
    [ProtoMember(10, IsRequired = true)] public int graphicsDeviceID { get; set; }
    [ProtoMember(11, IsRequired = true)] public string graphicsDeviceName { get; set; }
    [ProtoMember(12, IsRequired = true)] public int graphicsDeviceType { get; set; }
    [ProtoMember(13, IsRequired = true)] public string graphicsDeviceVersion { get; set; }
    [ProtoMember(14, IsRequired = true)] public bool graphicsMultiThreaded { get; set; }
    [ProtoMember(15, IsRequired = true)] public int graphicsShaderLevel { get; set; }
    [ProtoMember(16, IsRequired = true)] public int width { get; set; } // screen pixels
    [ProtoMember(17, IsRequired = true)] public int height { get; set; } // screen pixels
    [ProtoMember(18, IsRequired = true)] public string access_network_info { get; set; } // "wifi" on a local-area network, else "carrier"
}

/// <summary>
/// The three nested records must be set before serializing, since a null one is silently missing
/// from the bytes. A null role in the answer means that a player has still to be created with
/// create_role_tos.
/// </summary>
[ProtoContract]
public sealed class account_login_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public pb_platform_info platform_info { get; set; }
    [ProtoMember(2, IsRequired = true)] public pb_device_info device_info { get; set; }
    [ProtoMember(3, IsRequired = true)] public pb_version version { get; set; }
    /// <summary>
    /// Not required, so false is not sent, and the reader ends up with false all the same.
    /// </summary>
    [ProtoMember(4)] public bool debug { get; set; } // debug flag of the gateway step
}

/// <summary>Answer to the log-in: the player's data, or null when the account has no player yet.</summary>
[ProtoContract] public sealed class account_login_toc : Extensible { [ProtoMember(1)] public pb_player? role { get; set; } }

[ProtoContract]
public sealed class create_role_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string name { get; set; }
    [ProtoMember(2, IsRequired = true)] public int facelook { get; set; } // avatar id
}

/// <summary>
/// The role has number 2 here but 1 in account_login_toc. Bytes of this record read as the other
/// would leave its role null and keep the field only as unknown extension data.
/// </summary>
[ProtoContract] public sealed class create_role_toc : Extensible { [ProtoMember(2, IsRequired = true)] public pb_player role { get; set; } }

[ProtoContract]
public sealed class heart_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public long timestamp { get; set; } // client clock, echoed back
}

[ProtoContract]
public sealed class heart_toc : Extensible
{
    /// <summary>
    /// The value of heart_tos comes back, so the client can subtract it from its own clock without
    /// knowing the server's: sent at 1000 and answered at 1080, the round trip took 80 units of
    /// that clock.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public long timestamp { get; set; }
    [ProtoMember(2, IsRequired = true)] public int server_time { get; set; } // server time, seconds since 1970 UTC
}

/// <summary>
/// A record without members serializes to zero bytes, so the message kind alone carries the
/// request.
/// </summary>
[ProtoContract] public sealed class enter_game_tos : Extensible;

/// <summary>Tells the client that the log-in is complete.</summary>
[ProtoContract] public sealed class enter_game_toc : Extensible;

/// <summary>Request to continue the session on a new connection.</summary>
[ProtoContract]
public sealed class reconnect_tos : Extensible
{
    /// <summary>
    /// Repeats the platform and device records of the log-in, but neither the version nor the debug
    /// flag.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public pb_platform_info platform_info { get; set; }
    [ProtoMember(2, IsRequired = true)] public pb_device_info device_info { get; set; }
}

/// <summary>Where the player is after a reconnection: in a team, room, search or match.</summary>
[ProtoContract]
public sealed class reconnect_toc : Extensible
{
    /// <summary>
    /// Required, so that false is really written. Test it first: the optional members below keep 0,
    /// false or null when they are not sent, and a sent 0 cannot be told from a missing one.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public bool result { get; set; } // false: session lost
    [ProtoMember(2)] public int state { get; set; }
    [ProtoMember(3)] public pb_player? player { get; set; }
    [ProtoMember(4)] public pb_team? team { get; set; }
    [ProtoMember(5)] public int match_state { get; set; }
    [ProtoMember(6)] public pb_room? room { get; set; }
    [ProtoMember(7)] public bool battle_state { get; set; }
    [ProtoMember(8)] public pb_match_verify? match_verify { get; set; }
}

[ProtoContract] public sealed class player_logout_tos : Extensible;
[ProtoContract] public sealed class player_logout_toc : Extensible;

[ProtoContract]
public sealed class error_code_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int code { get; set; }
    /// <summary>
    /// There is no setter, because the serializer adds to the list created here. Merging into a
    /// record that already holds one text, with two more received, gives three.
    /// </summary>
    [ProtoMember(2)] public List<string> args { get; } = []; // texts for the message placeholders
}

/// <summary>
/// Unlike error_code_toc, this brings its own text and has no list of placeholder texts.
/// </summary>
[ProtoContract]
public sealed class error_message_toc : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int code { get; set; }
    [ProtoMember(2, IsRequired = true)] public string msg { get; set; }
}

[ProtoContract]
public sealed class client_event_tos : Extensible
{
    /// <summary>
    /// Widening keeps the sign, so an int of -1 is still -1 here. As a varint it takes ten bytes,
    /// while a number from 0 to 127 takes one.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public long event_id { get; set; } // event number, sign-extended
}

[ProtoContract] public sealed class client_event_toc : Extensible { [ProtoMember(1, IsRequired = true)] public long event_id { get; set; } }
[ProtoContract] public sealed class gm_command_tos : Extensible { [ProtoMember(1, IsRequired = true)] public string command { get; set; } }
[ProtoContract] public sealed class gm_command_toc : Extensible { [ProtoMember(2, IsRequired = true)] public string respond { get; set; } }

[ProtoContract]
public sealed class machine_test_tos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string machine { get; set; } // fixed tag (a setting)
    [ProtoMember(2, IsRequired = true)] public string info { get; set; }
}
