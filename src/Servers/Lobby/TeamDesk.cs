using System;
using System.Collections.Generic;
using System.Security.Cryptography;
using DravNet;

namespace DravGame;

/// <summary>Manages teams of players who invite each other. The leader searches for a match for all members.</summary>
sealed class TeamDesk : Desk
{
    /// <summary>
    /// Seconds after which a player who has lost the connection is taken out of their team or room. A player who is still in a match is taken out when it is over.
    /// </summary>
    const double Patience = 60;

    /// <summary>Number of characters in a team's key, which invitations carry. The codes of rooms, which players type, are shorter.</summary>
    const int LettersOfKey = 12;

    /// <summary>
    /// Greatest number of unknown room codes that a player may try in a period of <see cref="Period"/> seconds. A player who could try all codes would
    /// enter any room.
    /// </summary>
    const int MostUnknown = 10;

    /// <summary>Seconds after which the unknown room codes of players are counted anew.</summary>
    const int Period = 60;

    readonly Recent unknown = new(Period);
    readonly Dictionary<string, LocalTeam> teams = [];
    readonly Dictionary<LocalPlayer, double> missing = [];

    /// <summary>The state of each player that was last told to their present team.</summary>
    readonly Dictionary<LocalPlayer, PlayerState> told = [];

    readonly RoomDesk rooms;

    public TeamDesk(LocalLobby lobby, RoomDesk rooms) : base(lobby)
    {
        this.rooms = rooms;
        On<create_team_tos>(OpCode.REQ_CREATE_TEAM_TOS, (player, wish) => Create(player, wish.map_id));
        On<search_team_tos>(OpCode.REQ_SEARCH_TEAM_TOS, (player, wish) =>
            player.Send(OpCode.REP_SEARCH_TEAM_TOC, new search_team_toc { team_info = teams.GetValueOrDefault(wish.teamkey ?? "")?.Info }));
        On<join_team_tos>(OpCode.REQ_JOIN_TEAM_TOS, (player, wish) => Join(player, wish.teamkey ?? ""));
        On<leave_team_tos>(OpCode.REQ_LEAVE_TEAM_TOS, (player, _) =>
        {
            if (player.Team is null) player.Send(OpCode.REP_LEAVE_TEAM_TOC, new leave_team_toc());
            else Leave(player);
        });
        On<remove_team_member_tos>(OpCode.REQ_REMOVE_TEAM_MEMBER_TOS, (player, wish) => Remove(player, wish.player_id));
        On<invite_friend_join_team_tos>(OpCode.REQ_INVITE_FRIEND_JOIN_TEAM_TOS, (player, wish) => Invite(player, wish.player_id));
        On<reply_friend_invite_join_team_tos>(OpCode.REQ_REPLY_FRIEND_INVITE_JOIN_TEAM_TOS, static (player, _) =>
            player.Send(OpCode.REP_REPLY_FRIEND_INVITE_JOIN_TEAM_TOC, new reply_friend_invite_join_team_toc()));
        lobby.Freed += Leave;
    }

    public override void Update(double seconds)
    {
        unknown.Update(seconds);
        foreach (LocalPlayer player in Lobby.Players)
        {
            if (player.Company is not { } team) told.Remove(player);
            else if (told.GetValueOrDefault(player) != player.State)
                team.Send(OpCode.REP_UPDATE_TEAM_MEMBER_STATE_TOC,
                    new update_team_member_state_toc { player_id = player.Id, state = (int)(told[player] = player.State) });
            if (player.IsHere || player is { Team: null, Room: null }) missing.Remove(player);
            else if ((missing[player] = missing.GetValueOrDefault(player) + seconds) > Patience && player.Match is null)
            {
                Leave(player);
                rooms.Leave(player);
            }
        }
    }

    void Create(LocalPlayer player, int map)
    {
        if (TeamOf(player, map) is { } team) player.Send(OpCode.REP_CREATE_TEAM_TOC, new create_team_toc { team_info = team.Info });
        else player.Refuse(Refusal.Busy);
    }

    /// <summary>Returns the player's team, and creates it if there is none; null for a player who is in a match or a room.</summary>
    LocalTeam? TeamOf(LocalPlayer player, int map = 0)
    {
        if (player.Team is null && player.IsFree)
        {
            string key = Convert.ToHexString(RandomNumberGenerator.GetBytes(LettersOfKey / 2));
            teams[key] = player.Team = new LocalTeam(key, player, map);
        }
        return player.Team;
    }

    /// <summary>Adds the player to the team or the room that has this key.</summary>
    void Join(LocalPlayer player, string key)
    {
        LocalTeam? team = teams.GetValueOrDefault(key);
        // A team is not shown to its only member, whose request may have been sent before the others left.
        if (team == player.Team && player.Company is null) team = null;
        // Two players who accept the invitations of each other at the same time are in one team already.
        bool isGone = key.Length == LettersOfKey && team is null;
        if (player.Company is { } own && (own == team || isGone)) player.Send(OpCode.REP_JOIN_TEAM_TOC, new join_team_toc { team_info = own.Info });
        // A player who searches alone may accept an invitation, which ends the search.
        else if (!player.IsFree && player.Room?.Key != key && player is not { Company: null, Match.IsSearching: true }) player.Refuse(Refusal.Busy);
        else if (unknown.Of(player) >= MostUnknown) player.Refuse(Refusal.TooManyCodes);
        else if (rooms.TryJoin(player, key)) return;
        else if (team is null)
        {
            unknown.Add(player);
            player.Refuse(isGone ? Refusal.TeamIsGone : Refusal.NoSuchCode);
        }
        else if (team.SentOut.Contains(player)) player.Refuse(Refusal.SentOutOfTheTeam);
        else if (team.Leader.Match is not null) player.Refuse(Refusal.TeamIsPlaying);
        else if (team.Members.Count >= LocalTeam.Most) player.Refuse(Refusal.TeamFull);
        else
        {
            Lobby.Free(player);
            // The leader's client gets the team only when it has a second member.
            if (team.Members.Count == 1) Create(team.Leader, team.Map);
            team.Send(OpCode.REP_NOTIFY_JOIN_TEAM_TOC, new notify_join_team_toc { member = LocalTeam.InfoOf(player) });
            team.Members.Add(player);
            player.Team = team;
            player.Send(OpCode.REP_JOIN_TEAM_TOC, new join_team_toc { team_info = team.Info });
        }
    }

    /// <summary>Takes the player out of the team, and ends the search of the whole team.</summary>
    void Leave(LocalPlayer player)
    {
        if (player.Team is not { } team) return;
        if (player.Match is { IsSearching: true }) MatchMaker.Cancel(player);
        bool wasLeader = team.Leader == player;
        team.Members.Remove(player);
        player.Team = null;
        player.Send(OpCode.REP_LEAVE_TEAM_TOC, new leave_team_toc());
        team.Send(OpCode.REP_NOTIFY_LEAVE_TEAM_TOC, new notify_leave_team_toc { player_id = player.Id });
        if (team.Members.Count == 0) teams.Remove(team.Key);
        else if (team.Members.Count == 1) team.Leader.Send(OpCode.REP_LEAVE_TEAM_TOC, new leave_team_toc());
        else if (wasLeader) team.Send(OpCode.REP_NOTIFY_CHANGE_TEAM_LEADER_TOC, new notify_change_team_leader_toc { player_id = team.Leader.Id });
    }

    void Remove(LocalPlayer leader, long id)
    {
        if (leader.Team is not { } team || team.Leader != leader) leader.Refuse(Refusal.OnlyTheLeader);
        else if (id != leader.Id && team.Members.Find(member => member.Id == id) is { } member)
        {
            Leave(member);
            team.SentOut.Add(member);
            member.Refuse(Refusal.SentOutOfTheTeam);
            leader.Send(OpCode.REP_REMOVE_TEAM_MEMBER_TOC, new remove_team_member_toc { player_id = id });
        }
    }

    /// <summary>Invites a friend into the player's room, else into their team.</summary>
    void Invite(LocalPlayer player, long id)
    {
        if (Lobby.Find(id) is not { } friend || !friend.IsFriendOf(player)) player.Refuse(Refusal.NoSuchPlayer);
        else if (friend.Occupation != PlayerState.InLobby) player.Refuse(Refusal.FriendIsBusy);
        else if (player.Team is { Members.Count: >= LocalTeam.Most }) player.Refuse(Refusal.TeamFull);
        else if ((player.Room?.Key ?? TeamOf(player)?.Key) is not { } key) player.Refuse(Refusal.Busy);
        else
        {
            player.Team?.SentOut.Remove(friend);
            friend.Send(OpCode.REP_RECEIVE_FRIEND_JOIN_TEAM_TOC,
                new receive_friend_join_team_toc { friend = FriendDesk.InfoOf(player, friend), teamkey = key });
        }
    }
}
