using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace DravGame;

/// <summary>Stored data of a player. Each desk of the lobby declares its own part, in the file of the desk.</summary>
public sealed partial class PlayerRecord
{
    /// <summary>JSON options for records: existing lists are filled, not replaced, because those of protocol messages have no setter.</summary>
    static readonly JsonSerializerOptions form = new() { PreferredObjectCreationHandling = JsonObjectCreationHandling.Populate };

    /// <summary>Name of the player; empty until they have chosen one.</summary>
    public string Name { get; set; } = "";

    public int Face { get; set; } = 1;
    public int Level { get; set; } = 1;

    /// <summary>Experience that the player has gained since the last level.</summary>
    public int Exp { get; set; }

    public int Gold { get; set; }
    public int Diamonds { get; set; }
    public int Tickets { get; set; }

    /// <summary>Hash of the secret key with which the player logs in; empty before the first log-in.</summary>
    public string Proof { get; set; } = "";

    /// <summary>
    /// Number of changes that were sent to the player's window. Of two copies of a record, the one with the higher number is newer. Changes in the player's
    /// absence are not counted: otherwise a letter here could outweigh what the player earns at other servers meanwhile.
    /// </summary>
    public int Revision { get; set; }

    /// <summary>Data that a newer version of the game has stored. They are kept, because windows of both versions may use the same record.</summary>
    [JsonExtensionData]
    public Dictionary<string, JsonElement> Unknown { get; set; } = [];

    /// <summary>Reads a player's record; null when the node contains none, or one with a null inside, which the lobby does not expect.</summary>
    public static PlayerRecord? From(JsonNode? node)
    {
        try { return node is JsonObject record && record.All(static part => IsWhole(part.Value)) ? record.Deserialize<PlayerRecord>(form) : null; }
        catch (Exception failure) when (failure is JsonException or ArgumentException) { return null; }
    }

    /// <summary>Writes the record as one line of JSON.</summary>
    public string ToText() => JsonSerializer.Serialize(this, form);

    static bool IsWhole(JsonNode? part) => part switch
    {
        null => false,
        JsonArray list => !list.Contains(null),
        JsonObject map => map.All(static entry => entry.Value is not null),
        _ => true,
    };
}
