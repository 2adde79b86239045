using System;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace DravGame;

/// <summary>What is kept of a player from one day to the next. Each desk of the lobby adds what it needs in a file of its own.</summary>
public sealed partial class PlayerRecord
{
    /// <summary>Lists of the protocol's records cannot be replaced.</summary>
    static readonly JsonSerializerOptions form = new() { PreferredObjectCreationHandling = JsonObjectCreationHandling.Populate };

    /// <summary>Empty until the player has a role.</summary>
    public string Name { get; set; } = "";

    public int Face { get; set; } = 1;
    public int Level { get; set; } = 1;

    /// <summary>Experience since the last level.</summary>
    public int Exp { get; set; }

    public int Gold { get; set; }
    public int Diamonds { get; set; }
    public int Tickets { get; set; }

    /// <summary>Hash of the key with which the player's window proves who they are; empty before the first window.</summary>
    public string Proof { get; set; } = "";

    /// <summary>
    /// Counts the changes that the player's window was told: of two copies the one with more is newer. What happens while they are away does not count.
    /// Else a letter here could outweigh what they earn elsewhere meanwhile.
    /// </summary>
    public int Revision { get; set; }

    /// <summary>Null where the node holds no record, or one with a null in it, which no desk could bear.</summary>
    public static PlayerRecord? From(JsonNode? node)
    {
        try { return node is JsonObject record && record.All(static part => IsWhole(part.Value)) ? record.Deserialize<PlayerRecord>(form) : null; }
        catch (Exception failure) when (failure is JsonException or ArgumentException) { return null; }
    }

    /// <summary>In one line.</summary>
    public string ToText() => JsonSerializer.Serialize(this, form);

    static bool IsWhole(JsonNode? part) => part switch
    {
        null => false,
        JsonArray list => !list.Contains(null),
        JsonObject map => map.All(static entry => entry.Value is not null),
        _ => true,
    };
}
