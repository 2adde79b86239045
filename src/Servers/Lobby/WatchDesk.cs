using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>Lists running matches, and lets players watch them.</summary>
sealed class WatchDesk : Desk
{
    const int MostMatches = 100, LeftByViewer = 1;

    readonly MatchMaker matches;

    public WatchDesk(LocalLobby lobby, MatchMaker matches) : base(lobby)
    {
        this.matches = matches;
        On<get_watch_list_tos>(OpCode.REQ_GET_WATCH_LIST_TOS, List);
        On<allocate_watch_server_tos>(OpCode.REQ_ALLOCATE_WATCH_SERVER_TOS, (player, wish) =>
        {
            if (!player.IsFree)
            {
                player.Refuse(Refusal.Busy);
                return;
            }
            player.Watched = wish.player_id != player.Id ? Lobby.Find(wish.player_id) : null;
            player.Send(OpCode.REP_ALLOCATE_WATCH_SERVER_TOC, new allocate_watch_server_toc { result = player.Watched?.Match is { IsPlayed: true } });
        });
        On<enter_watch_tos>(OpCode.REQ_ENTER_WATCH_TOS, (player, _) =>
        {
            if (!player.IsFree) return;
            // The match may have ended since the client heard that it can be watched.
            if (player.Watched?.Match is not { IsPlayed: true } match) player.Send(OpCode.REP_ALLOCATE_WATCH_SERVER_TOC, new allocate_watch_server_toc());
            else if (!match.IsWatchedBy(player))
            {
                EndWatching(player);
                match.Watch(player);
            }
        });
        On<leave_watch_tos>(OpCode.REQ_LEAVE_WATCH_TOS, (player, _) => TakeLeave(player));
        // A viewer who joins a team or room has to return to the lobby, also while the watched match still loads.
        lobby.Freed += EndWatching;
        lobby.Entered += LookAway;
    }

    void EndWatching(LocalPlayer player)
    {
        if (matches.Matches.Any(match => match.IsWatchedBy(player))) TakeLeave(player);
    }

    void TakeLeave(LocalPlayer player)
    {
        LookAway(player);
        player.Send(OpCode.REP_LEAVE_WATCH_TOC, new leave_watch_toc { reason = LeftByViewer });
    }

    void LookAway(LocalPlayer player)
    {
        foreach (LocalMatch match in matches.Matches) match.LookAway(player);
    }

    /// <summary>Sends a list of running matches, those of friends first. Mode 0 means all modes.</summary>
    void List(LocalPlayer player, get_watch_list_tos wish)
    {
        var list = new get_watch_list_toc { type = wish.type, mode = wish.mode };
        list.list.AddRange((
            from match in matches.Matches
            where match.IsPlayed && (wish.mode == 0 || (int)match.Mode == wish.mode)
            from fighter in match.Fighters
            where fighter != player
            orderby player.Record.Friends.ContainsKey(fighter.Id) descending
            let played = match.HeroOf(fighter)
            select new pb_battle_watch
            {
                player_id = fighter.Id, name = fighter.Name, mode = (int)match.Mode, character_id = played.Hero, character_skin_id = played.Skin,
                watch_player_count = match.Viewers,
            }).Take(MostMatches));
        player.Send(OpCode.REP_GET_WATCH_LIST_TOC, list);
    }
}
