using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using DravNet;

namespace DravGame;

/// <summary>Stored data of a player. The servers keep the record, and the player's window has a copy of it.</summary>
public sealed class PlayerRecord
{
    /// <summary>JSON options for records: existing lists are filled, not replaced, because those of protocol messages have no setter.</summary>
    static readonly JsonSerializerOptions form = new() { PreferredObjectCreationHandling = JsonObjectCreationHandling.Populate };

    // Achievements

    /// <summary>Time at which each achievement was reached, by id, in seconds since 1970.</summary>
    public Dictionary<int, int> Achievements { get; set; } = [];

    /// <summary>Ids of the achievements that the player shows in their profile.</summary>
    public List<int> ShownAchievements { get; set; } = [];

    /// <summary>The highest achievement level whose reward was given.</summary>
    public int AchievementLevel { get; set; }

    // Bag

    public List<pb_item> Items { get; set; } = [];

    // Friends

    /// <summary>Nicknames of the player's friends, by player id; empty for a friend without one.</summary>
    public Dictionary<long, string> Friends { get; set; } = [];

    /// <summary>Last known data of each friend, by player id. Shown by servers that do not know the friend.</summary>
    public Dictionary<long, pb_friend> LastSeen { get; set; } = [];

    /// <summary>Ids of players who have sent a friend request that is not answered yet, the oldest first.</summary>
    public List<long> FriendRequests { get; set; } = [];

    public List<long> Blocked { get; set; } = [];
    public List<long> Muted { get; set; } = [];

    /// <summary>Number of the tag that the player has chosen to show under their name.</summary>
    public int SocialTag { get; set; }

    // Gifts

    /// <summary>Day on which the player has taken the last daily gift, in days since 1 January 0001.</summary>
    public int GiftDay { get; set; }

    /// <summary>Number of daily gifts that the player has taken of the present series of seven.</summary>
    public int GiftsOfWeek { get; set; }

    /// <summary>Time at which the free chest was taken last, in seconds since 1970.</summary>
    public long ChestTaken { get; set; }

    // Heroes

    /// <summary>Heroes that the player has played or changed, by id. All others are as the lobby gives them to new players.</summary>
    public Dictionary<int, pb_character_info> OwnHeroes { get; set; } = [];

    /// <summary>Id of the hero that the player has played last; 0 before the first match.</summary>
    public int LastHero { get; set; }

    // Match history

    /// <summary>The player's last matches, the latest first.</summary>
    public List<pb_battle_log> Matches { get; set; } = [];

    /// <summary>The player's victories, kills and other totals for each kind of match.</summary>
    public List<pb_battle_statistics> Statistics { get; set; } = [];

    /// <summary>The player's victories, kills and other totals with each hero.</summary>
    public List<pb_character_statistics> Heroes { get; set; } = [];

    /// <summary>
    /// Strength of the computer opponents at which the player wins about every second match between two camps; see <see cref="ComputerLevels"/>.
    /// </summary>
    public int Pitch { get; set; }

    // Lessons

    /// <summary>Ids of finished lessons. The lesson of a mode has the id of the mode, that of a hero 10000 plus the id of the hero.</summary>
    public List<int> Lessons { get; set; } = [];

    /// <summary>
    /// Last step of the introduction that the player has done. Steps below 10000 belong to the first lesson, all others to the guide through the lobby.
    /// </summary>
    public int Stage { get; set; }

    /// <summary>How often each hint for beginners has been shown, by its type.</summary>
    public Dictionary<int, int> Hints { get; set; } = [];

    // Mail

    public List<pb_mail> Letters { get; set; } = [];
    public int LastLetter { get; set; }

    // Name, level and money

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

    // Leaderboards

    /// <summary>Numbers of survival matches that the player has played and won, by the id of the leaderboard.</summary>
    public Dictionary<int, Tally> Survived { get; set; } = [];

    public sealed class Tally
    {
        public int Won { get; set; }
        public int All { get; set; }
    }

    // Rank

    /// <summary>The player's rank: the id of a row of <see cref="TableRankMedal"/>. New players have the lowest, 0.</summary>
    public int RankMedal { get; set; }

    // Recruits

    /// <summary>Code that the player gives to new players; empty until the player asks for it.</summary>
    public string RecruitCode { get; set; } = "";

    /// <summary>Id of the player who has recruited this one; 0 for none.</summary>
    public long Recruiter { get; set; }

    /// <summary>Experience that each recruited player has brought, by player id.</summary>
    public Dictionary<long, int> Recruits { get; set; } = [];

    public List<int> RecruitRewards { get; set; } = [];

    // Shop

    /// <summary>Ids of the goods that the player has bought and that are sold only once to each player.</summary>
    public List<int> Bought { get; set; } = [];

    // Tasks

    /// <summary>Ids of the daily tasks, each with the number of times that the player had done the task's action before the task was drawn.</summary>
    public Dictionary<int, int> DailyTasks { get; set; } = [];

    /// <summary>Day for which the daily tasks were chosen, in days since 1 January 0001.</summary>
    public int TaskDay { get; set; }

    /// <summary>Number of daily tasks that the player may still exchange for others on the day for which they were chosen.</summary>
    public int TaskExchanges { get; set; }

    /// <summary>Ids of one-time tasks that the player has finished.</summary>
    public List<int> PaidTasks { get; set; } = [];

    /// <summary>
    /// Events that the player's client has reported because only the client can observe them, by their number in the column Event of the tasks. The list for
    /// 6004 has the ids of the heroes whose lesson the player has finished; any other list has a single entry.
    /// </summary>
    public Dictionary<int, List<int>> Reports { get; set; } = [];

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
