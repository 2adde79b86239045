using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>A player whom the servers of this machine know, connected or not. Each player has all heroes.</summary>
sealed class LocalPlayer(long account, PlayerRecord record)
{
    public long Id => account;

    /// <summary>Stored data of the player. <see cref="LocalLobby.Save"/> has to be called after each change.</summary>
    public PlayerRecord Record { get; set; } = record;

    /// <summary>Name of the player; empty until they have chosen one.</summary>
    public string Name => Record.Name;

    /// <summary>The match that the player is in or searches for; null for none.</summary>
    public LocalMatch? Match;

    /// <summary>The result of the match that the player has just played, until the next search; null for none.</summary>
    public MatchReport? LastResult;

    /// <summary>The team of the player; null without one, and always null in a room.</summary>
    public LocalTeam? Team;

    /// <summary>The room of the player; null without one, and always null in a team.</summary>
    public LocalRoom? Room;

    /// <summary>
    /// The team of the player if it has a second member. A team is created with the first invitation, and is not shown before somebody has joined.
    /// </summary>
    public LocalTeam? Company => Team is { Members.Count: > 1 } ? Team : null;

    /// <summary>The player whose match this player watches, or has asked to watch; null for none.</summary>
    public LocalPlayer? Watched;

    /// <summary>True while the player watches a match.</summary>
    public bool IsWatching;

    /// <summary>True while the player's client plays something without the server, from its request until it is in the lobby again.</summary>
    public bool IsPractising;

    /// <summary>What the player is doing, as the members of their own team see it.</summary>
    public PlayerState State => !IsHere ? PlayerState.Away : Match is { IsPlayed: true } ? PlayerState.InMatch
        : IsPractising ? PlayerState.Practising : PlayerState.InLobby;

    /// <summary>What the player is doing, as friends see it: also why they cannot be invited.</summary>
    public PlayerState Occupation => State is PlayerState.Away or PlayerState.InMatch ? State : Room is not null ? PlayerState.InRoom
        : Company is not null ? PlayerState.InTeam : Match is not null ? PlayerState.Searching : IsWatching ? PlayerState.Practising : State;

    /// <summary>True for a player who is in no match, team or room.</summary>
    public bool IsFree => Match is null && Company is null && Room is null;

    /// <summary>
    /// True when both players have the other one as a friend. A player who comes from other servers may have friends here who do not know of it.
    /// </summary>
    public bool IsFriendOf(LocalPlayer other) => Record.Friends.ContainsKey(other.Id) && other.Record.Friends.ContainsKey(Id);

    /// <summary>The player's connection; null while they are away. A newer connection replaces it.</summary>
    public GameClient? Client;

    public bool IsHere => Client is not null;

    /// <summary>Sends a message to the client of the player. Does nothing while the player is away.</summary>
    public void Send<T>(OpCode code, T message) => Client?.Send(code, message);

    public void SendCurrency() => Send(OpCode.REP_UPDATE_CURRENCY_TOC, new update_currency_toc { currency_info = Currency });

    /// <summary>Tells the player why their request is refused.</summary>
    public void Refuse(Refusal why) => Send(OpCode.REP_ERROR_CODE_TOC, new error_code_toc { code = (int)why });

    public static IEnumerable<int> Heroes => TableCharacterScriptable.Heroes.Select(static row => row.ID);

    pb_currency_info Currency => new() { gold = Record.Gold, diamond = Record.Diamonds, ticket = Record.Tickets };

    public pb_player? Role
    {
        get
        {
            if (Name == "") return null;
            var role = new pb_player
            {
                player_id = Id,
                name = Name,
                facelook = Record.Face,
                level = Record.Level,
                exp = Record.Exp,
                stage = Record.Stage,
                tag = Record.SocialTag,
                star = RankMedalDesk.Of(this),
                currency_info = Currency,
                daily_data = new pb_daily_data(),
            };
            role.character_list.AddRange(Heroes.Select(hero => HeroDesk.InfoOf(Record, hero)));
            return role;
        }
    }
}
