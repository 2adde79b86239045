using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>A player at this machine's servers, connected or away. All heroes are theirs.</summary>
sealed class LocalPlayer(long account, PlayerRecord record)
{
    public long Id => account;

    /// <summary>What is stored. <see cref="LocalLobby.Save"/> has to follow each change.</summary>
    public PlayerRecord Record { get; set; } = record;

    /// <summary>Empty until the player has a role.</summary>
    public string Name => Record.Name;

    /// <summary>The match that the player is in or searches for.</summary>
    public LocalMatch? Match;

    /// <summary>A player is in a team or in a room, or in neither.</summary>
    public LocalTeam? Team;
    public LocalRoom? Room;

    /// <summary>The team once it has a second member. The first invitation makes it, but shows it to nobody.</summary>
    public LocalTeam? Company => Team is { Members.Count: > 1 } ? Team : null;

    /// <summary>The player whose match this one watches, or has asked to watch.</summary>
    public LocalPlayer? Watched;

    public PlayerState State => !IsHere ? PlayerState.Away : Match is { IsPlayed: true } ? PlayerState.InMatch : PlayerState.InLobby;

    /// <summary>In no match, team or room.</summary>
    public bool IsFree => Match is null && Company is null && Room is null;

    /// <summary>Both sides say so. A player who comes from other servers may bring friends who know nothing of it.</summary>
    public bool IsFriendOf(LocalPlayer other) => Record.Friends.ContainsKey(other.Id) && other.Record.Friends.ContainsKey(Id);

    /// <summary>The player's connection; null while they are away. A newer one replaces it.</summary>
    public GameClient? Client;

    public bool IsHere => Client is not null;

    /// <summary>Does nothing while the player is away.</summary>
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
                currency_info = Currency,
                daily_data = new pb_daily_data(),
            };
            role.character_list.AddRange(Heroes.Select(hero => HeroDesk.InfoOf(Record, hero)));
            return role;
        }
    }
}
