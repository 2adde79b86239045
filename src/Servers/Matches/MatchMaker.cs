using System;
using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>Puts players who search on the same map into one match. Computer heroes take the places that stay empty.</summary>
sealed class MatchMaker
{
    /// <summary>
    /// Number of matches that a player may fail to confirm in a period of <see cref="Period"/> seconds, before they are only matched with computer heroes.
    /// </summary>
    const int MostFailed = 3;

    /// <summary>Seconds after which the matches that players have not confirmed are counted anew.</summary>
    const int Period = 300;

    readonly List<LocalMatch> matches = [];

    /// <summary>Counts the matches that did not begin because a player had not confirmed them.</summary>
    readonly Recent failed = new(Period);

    readonly RUDPListener lines;

    public MatchMaker(RUDPListener lines, LocalLobby lobby, BattleJournals? journals = null)
    {
        (this.lines, Lobby, Journals) = (lines, lobby, journals);
        lobby.Freed += EndSearch;
        lobby.Entered += EndSearch;
        lobby.Rooms.Started += (room, seats) => matches.Add(new LocalMatch(lines, room, this, seats));

        static void EndSearch(LocalPlayer player)
        {
            if (player.Match is { IsSearching: true }) Cancel(player);
        }
    }

    /// <summary>Seconds of search after which a match begins without further players.</summary>
    public double Patience { get; set; } = 6;

    /// <summary>True when a connected player is in no match, team or room, and so might still join a search.</summary>
    public bool CouldMoreCome => Lobby.Players.Any(static player => player is { IsHere: true, IsFree: true });

    /// <summary>Number of logic frames between two comparisons of the simulations of all clients.</summary>
    public int VerifyInterval { get; set; } = 150;

    public IReadOnlyList<LocalMatch> Matches => matches;

    public LocalLobby Lobby { get; }

    /// <summary>Journals of matches in which clients disagreed; null when they are not collected.</summary>
    public BattleJournals? Journals { get; }

    /// <summary>
    /// Shortest time, in seconds, in which a match can end by its rules. Shorter matches are neither counted nor paid. In survival, where a player can be out
    /// early, half this time is enough.
    /// </summary>
    public double ShortestMatch { get; set; } = 60;

    public static ENMATCHStatus KindOf(LocalPlayer player) => player.Company is null ? ENMATCHStatus.SINGLEMATCH : ENMATCHStatus.TEAMMATCH;

    /// <summary>
    /// Ends the search of the player's team, and tells all members who has ended it. A match that was found meanwhile goes on, because its other players are
    /// choosing their heroes.
    /// </summary>
    public static void Cancel(LocalPlayer player)
    {
        if (player.Match is { CanBeCalledOff: false })
        {
            player.Refuse(Refusal.MatchFound);
            return;
        }
        List<LocalPlayer> team = TeamOf(player);
        player.Match?.Leave([.. team]);
        team.ForEach(member => member.Send(OpCode.REP_CANCEL_MATCH_TOC, EndBy(player, member)));
    }

    /// <summary>Creates the message that tells a player by whom their search for a match was ended.</summary>
    public static cancel_match_toc EndBy(LocalPlayer who, LocalPlayer to) => new() { type = (int)KindOf(to), player_id = who.Id, player_name = who.Name };

    /// <summary>
    /// Takes the player out of their search or match, because they begin a lesson or another match without a server. Returns false when their match has begun:
    /// they are on the way back to it, and only see the lobby for a moment.
    /// </summary>
    public static bool Free(LocalPlayer player)
    {
        if (player.Match is { HasBegun: true }) return false;
        if (player.Match is { CanBeCalledOff: true }) Cancel(player);
        else player.Match?.Leave(player);
        return true;
    }

    /// <summary>Lets players search again after another player has not confirmed their match. A team searches again only if it is complete.</summary>
    public void SearchAgain(List<LocalPlayer> players, LocalPlayer other, int map)
    {
        players.ForEach(player => player.Send(OpCode.REP_CANCEL_MATCH_TOC, EndBy(other, player)));
        foreach (LocalPlayer player in players)
            if (TeamOf(player) is var team && team[0] == player && team.TrueForAll(players.Contains)) Seat(player, new start_match_tos { flag = map });
    }

    /// <summary>Counts a match that did not begin because this player had not confirmed it.</summary>
    public void Blame(LocalPlayer player) => failed.Add(player);

    public void Handle(LocalPlayer player, MsgObject message)
    {
        if (message.msgID == OpCode.REQ_START_MATCH_TOS) Seat(player, ProtoUtil.DeserializeProto<start_match_tos>(message));
        else if (message.msgID == OpCode.REQ_CANCEL_MATCH_TOS) Cancel(player);
        else if (message.msgID is OpCode.REQ_LEAVE_BATTLE_TOS or OpCode.REQ_QUIT_BATTLE_TOS)
        {
            // A player who leaves after the result is in no match any more, and may be searching again. The client needs a reply all the same.
            if (player.Match is { HasBegun: true } match) match.Leave(player);
            else player.Match?.AwaitLobby(player);
            // The client does not know the new rank yet when the player has won a ranked match.
            RankMedalDesk.Send(player);
            bool again = message.msgID == OpCode.REQ_LEAVE_BATTLE_TOS && ProtoUtil.DeserializeProto<leave_battle_tos>(message).again;
            player.Send(OpCode.REP_LEAVE_BATTLE_TOC, new leave_battle_toc { again = again });
        }
        // After a lost connection the client repeats its report, since the answer may not have arrived.
        else if (player is { Match: null, LastResult: { } result } && LocalMatch.IsResult(message.msgID)) LocalMatch.Answer(player, result);
        else
        {
            if (message.msgID == OpCode.REQ_START_BATTLE_TOS)
            {
                Lobby.Remind(player);
                matches.ForEach(match => match.WatchAgain(player));
            }
            player.Match?.Handle(player, message);
        }
    }

    /// <summary>Updates all matches. An exception in one match ends that match only.</summary>
    public void Update(double seconds)
    {
        failed.Update(seconds);
        for (int i = matches.Count - 1; i >= 0; i--)
        {
            try
            {
                matches[i].Update(seconds);
            }
            catch (Exception failure)
            {
                MDebug.LogError(failure);
                matches[i].Abandon();
            }
            if (matches[i].IsOver) matches.RemoveAt(i);
        }
    }

    /// <summary>Begins a search on a map. The leader of a team begins it for all members.</summary>
    void Seat(LocalPlayer player, start_match_tos wish)
    {
        List<LocalPlayer> team = TeamOf(player);
        if (TableMapScriptable.Get()?.GetData(wish.flag) is not { } map || map.Type == (int)LevelMode.Teaching || GuideModule.Instance.IsLesson(map.ID)) return;
        if (player.Match is { HasBegun: false }) AnswerSearch(player);
        else if (player.Team is { } own && own.Leader != player) player.Refuse(Refusal.OnlyTheLeader);
        else if (player.Room is not null || player.Match is not null) player.Refuse(Refusal.Busy);
        else if (team.Exists(static member => member.Match is not null)) player.Refuse(Refusal.FriendIsBusy);
        else if (team.Exists(static member => !member.IsHere)) player.Refuse(Refusal.SomebodyIsAway);
        else if (team.Count > map.MaxPlayerPerCamp) player.Refuse(Refusal.MapTooSmall);
        else
        {
            bool isClosed = team.Exists(member => failed.Of(member) >= MostFailed);
            LocalMatch? match = isClosed ? null : matches.Find(open => open.Map == map.ID && open.HasRoom(team.Count));
            if (match is null) matches.Add(match = new LocalMatch(lines, map, this) { IsClosed = isClosed });
            match.Join(team);
            if (player.Team is not null) player.Team.Map = map.ID;
            team.ForEach(AnswerSearch);
        }

        // A request that comes twice may arrive when the match is found already, and the player no longer searches.
        static void AnswerSearch(LocalPlayer player)
        {
            int kind = (int)KindOf(player);
            player.Send(OpCode.REP_START_MATCH_TOC, new start_match_toc { type = kind, match_state = player.Match is { IsSearching: true } ? kind : 0 });
        }
    }

    static List<LocalPlayer> TeamOf(LocalPlayer player) => player.Team is { } team ? [.. team.Members] : [player];
}
