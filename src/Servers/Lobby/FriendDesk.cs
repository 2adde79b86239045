using System;
using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>Handles friendships, which both players have agreed to and either can end, and the lists of blocked and muted players.</summary>
sealed class FriendDesk : Desk
{
    const int MostFriends = 200, MostRequests = 100, LongestNickname = 16;

    readonly MailDesk mail;

    /// <summary>Players whose clients have the list of their friends. Other clients would take each friend of whom they hear for a new one.</summary>
    readonly HashSet<LocalPlayer> listed = [];

    public FriendDesk(LocalLobby lobby, MailDesk mail) : base(lobby)
    {
        this.mail = mail;
        lobby.Entered += player => listed.Remove(player);
        On<get_friend_list_tos>(OpCode.REQ_GET_FRIEND_LIST_TOS, (player, _) => player.Send(OpCode.REP_GET_FRIEND_LIST_TOC, ListsOf(player)));
        On<search_player_tos>(OpCode.REQ_SEARCH_PLAYER_TOS, Search);
        On<request_add_friend_tos>(OpCode.REQ_REQUEST_ADD_FRIEND_TOS, (player, wish) => Ask(player, wish.player_id));
        On<reply_friend_request_tos>(OpCode.REQ_REPLY_FRIEND_REQUEST_TOS, (player, wish) => Reply(player, wish.player_id, wish.is_agree));
        On<set_friend_nickname_tos>(OpCode.REQ_SET_FRIEND_NICKNAME_TOS, Rename);
        On<del_friend_tos>(OpCode.REQ_DEL_FRIEND_TOS, (player, wish) => Part(player, wish.friend_id));
        On<add_blacklist_tos>(OpCode.REQ_ADD_BLACKLIST_TOS, (player, wish) => Block(player, wish.player_id));
        On<del_blacklist_tos>(OpCode.REQ_DEL_BLACKLIST_TOS, (player, wish) => Unblock(player, wish.player_id));
        On<add_screen_tos>(OpCode.REQ_ADD_SCREEN_TOS, (player, wish) => Mute(player, wish.player_id));
        On<del_screen_tos>(OpCode.REQ_DEL_SCREEN_TOS, (player, wish) =>
        {
            if (player.Record.Muted.Remove(wish.player_id)) Lobby.Save();
            player.Send(OpCode.REP_DEL_SCREEN_TOC, new del_screen_toc { player_id = wish.player_id });
        });
        On<set_gam_flag_tos>(OpCode.REQ_SET_GAM_FLAG_TOS, (player, wish) =>
        {
            player.Record.SocialTag = wish.flag;
            Lobby.Save();
            player.Send(OpCode.REP_SET_GAM_FLAG_TOC, new set_gam_flag_toc { flag = wish.flag });
        });
    }

    public static pb_friend InfoOf(LocalPlayer friend, LocalPlayer to) => new()
    {
        id = friend.Id,
        name = friend.Name,
        nickname = to.Record.Friends.GetValueOrDefault(friend.Id, ""),
        facelook = friend.Record.Face,
        level = friend.Record.Level,
        state = (int)friend.Occupation,
        tag = friend.Record.SocialTag,
    };

    /// <summary>Tells players when a friend is not what they were last told: does something else, or has another name, face, level or tag.</summary>
    public override void Update(double seconds)
    {
        foreach (LocalPlayer player in listed)
        {
            if (!player.IsHere) continue;
            foreach (long id in player.Record.Friends.Keys)
                if (Lobby.Find(id) is { } friend && friend.IsFriendOf(player) && !IsKnown(friend, player)) Introduce(friend, player);
        }
    }

    static bool IsKnown(LocalPlayer friend, LocalPlayer to) => to.Record.LastSeen.GetValueOrDefault(friend.Id) is { } known
        && known.state == (int)friend.Occupation && known.name == friend.Name
        && known.facelook == friend.Record.Face && known.level == friend.Record.Level && known.tag == friend.Record.SocialTag;

    static void Introduce(LocalPlayer friend, LocalPlayer to) => to.Send(OpCode.REP_ADD_FRIEND_TOC, new add_friend_toc { friend = See(friend, to) });

    static pb_friend See(LocalPlayer friend, LocalPlayer player) => player.Record.LastSeen[friend.Id] = InfoOf(friend, player);

    /// <summary>Returns the data of a friend; null for one whom neither these servers nor the player have ever seen.</summary>
    pb_friend? FriendOf(LocalPlayer player, long id)
    {
        if (Lobby.Find(id) is { Name: not "" } friend) return See(friend, player);
        if (player.Record.LastSeen.GetValueOrDefault(id) is not { } seen) return null;
        (seen.state, seen.nickname) = ((int)PlayerState.Away, player.Record.Friends[id]);
        return seen;
    }

    get_friend_list_toc ListsOf(LocalPlayer player)
    {
        listed.Add(player);
        var lists = new get_friend_list_toc();
        lists.friend_list.AddRange(player.Record.Friends.Keys.Select(id => FriendOf(player, id)).OfType<pb_friend>());
        lists.request_list.AddRange(Find(player.Record.FriendRequests, RequestOf));
        lists.blacklist.AddRange(Find(player.Record.Blocked, BlockedOf));
        lists.screen_list.AddRange(Find(player.Record.Muted, MutedOf));
        return lists;
    }

    IEnumerable<T> Find<T>(IEnumerable<long> ids, Func<LocalPlayer, T> info) => ids.Select(Lobby.Find).OfType<LocalPlayer>().Select(info);

    /// <summary>Searches for a player by name or id. The reply is empty when there is none.</summary>
    void Search(LocalPlayer player, search_player_tos wish)
    {
        string asked = LineOf(wish.name, int.MaxValue);
        // Older names may have signs that new ones lose.
        LocalPlayer? found = Lobby.Players.FirstOrDefault(other => asked != "" && LineOf(other.Name, int.MaxValue).Equals(asked, StringComparison.OrdinalIgnoreCase))
            ?? (long.TryParse(asked, out long id) && Lobby.Find(id) is { Name: not "" } numbered ? numbered : null);
        player.Send(OpCode.REP_SEARCH_PLAYER_TOC, found is null ? new search_player_toc() : new search_player_toc
        {
            player_id = found.Id,
            name = found.Name,
            facelook = found.Record.Face,
            level = found.Record.Level,
            state = (int)found.Occupation,
            tag = found.Record.SocialTag,
        });
    }

    /// <summary>
    /// Sends a friend request. Two players who request each other become friends at once; a player who has blocked the sender gets no request.
    /// Asking a blocked player unblocks them: the messages of a blocked friend would not arrive.
    /// </summary>
    void Ask(LocalPlayer player, long id)
    {
        if (id == player.Id || Lobby.Find(id) is not { Name: not "" } other)
        {
            player.Refuse(Refusal.NoSuchPlayer);
            return;
        }
        if (player.Record.Friends.ContainsKey(id)) Introduce(other, player);
        else if (player.Record.Friends.Count >= MostFriends) player.Refuse(Refusal.FriendsFull);
        else if (player.Record.FriendRequests.Contains(id)) Reply(player, id, true);
        else
        {
            if (player.Record.Blocked.Contains(id)) Unblock(player, id);
            if (other.Record.Blocked.Contains(player.Id) || other.Record.FriendRequests.Contains(player.Id)
                || other.Record.FriendRequests.Count >= MostRequests) return;
            other.Record.FriendRequests.Add(player.Id);
            Lobby.Save();
            other.Send(OpCode.REP_RECEIVE_FRIEND_REQUEST_TOC, new receive_friend_request_toc { request = RequestOf(player) });
            return;
        }
        // No request is left waiting for the other player, so this one has its answer.
        Answer(player, other, player.IsFriendOf(other));
    }

    /// <summary>Accepts or declines a friend request. When it is gone, because its sender has blocked the player, only the reply is sent.</summary>
    void Reply(LocalPlayer player, long id, bool agrees)
    {
        var reply = new reply_friend_request_toc { player_id = id, is_agree = agrees };
        if (!player.Record.FriendRequests.Remove(id) || Lobby.Find(id) is not { } other)
        {
            player.Send(OpCode.REP_REPLY_FRIEND_REQUEST_TOC, reply);
            return;
        }
        if (agrees && Math.Max(player.Record.Friends.Count, other.Record.Friends.Count) >= MostFriends)
        {
            player.Record.FriendRequests.Add(id);
            player.Refuse(Refusal.FriendsFull);
            return;
        }
        if (agrees)
        {
            (player.Record.Friends[id], other.Record.Friends[player.Id]) = ("", "");
            Introduce(other, player);
            Introduce(player, other);
            TaskDesk.Sync(player);
            TaskDesk.Sync(other);
            if (!other.IsHere) mail.SendFromFriend(player, other, MailDesk.NewFriend);
        }
        Lobby.Save();
        player.Send(OpCode.REP_REPLY_FRIEND_REQUEST_TOC, reply);
        Answer(other, player, agrees);
    }

    /// <summary>Tells a player that their friend request has been answered. Until then, the chat does not let them send another one.</summary>
    static void Answer(LocalPlayer asker, LocalPlayer asked, bool agrees) => asker.Send(OpCode.REP_REPLY_ADD_FRIEND_TOC,
        new reply_add_friend_toc { player_id = asked.Id, name = asked.Name, is_agree = agrees });

    void Rename(LocalPlayer player, set_friend_nickname_tos wish)
    {
        string name = LineOf(wish.nickname, int.MaxValue);
        if (player.Record.Friends.ContainsKey(wish.friend_id) && name.Length <= LongestNickname)
        {
            player.Record.Friends[wish.friend_id] = name;
            Lobby.Save();
        }
        player.Send(OpCode.REP_SET_FRIEND_NICKNAME_TOC, new set_friend_nickname_toc
        { friend_id = wish.friend_id, nickname = player.Record.Friends.GetValueOrDefault(wish.friend_id, "") });
    }

    void Part(LocalPlayer player, long id)
    {
        player.Send(OpCode.REP_DEL_FRIEND_TOC, new del_friend_toc { friend_id = id });
        EndFriendship(player, id);
        Lobby.Save();
    }

    /// <summary>Ends a friendship for both players, and tells the friend. The client of the player removes the friend when it gets its reply.</summary>
    void EndFriendship(LocalPlayer player, long id)
    {
        if (!player.Record.Friends.Remove(id)) return;
        TaskDesk.Sync(player);
        if (Lobby.Find(id) is { } other && other.Record.Friends.Remove(player.Id))
        {
            other.Send(OpCode.REP_DEL_FRIEND_TOC, new del_friend_toc { friend_id = player.Id });
            TaskDesk.Sync(other);
        }
    }

    /// <summary>Blocks a player, and ends the friendship with them.</summary>
    void Block(LocalPlayer player, long id)
    {
        if (id == player.Id || Lobby.Find(id) is not { } other)
        {
            player.Refuse(Refusal.NoSuchPlayer);
            return;
        }
        if (!player.Record.Blocked.Contains(id)) player.Record.Blocked.Add(id);
        player.Record.FriendRequests.Remove(id);
        // The blocked player could otherwise still accept an earlier friend request.
        if (other.Record.FriendRequests.Remove(player.Id))
        {
            other.Send(OpCode.REP_GET_FRIEND_LIST_TOC, ListsOf(other));
            Answer(player, other, false);
        }
        EndFriendship(player, id);
        player.Team?.SentOut.Add(other);
        Lobby.Save();
        player.Send(OpCode.REP_ADD_BLACKLIST_TOC, new add_blacklist_toc { player = BlockedOf(other) });
    }

    void Unblock(LocalPlayer player, long id)
    {
        if (player.Record.Blocked.Remove(id))
        {
            Lobby.Save();
            // Requests of a blocked player are dropped without an answer. From now on the player may ask again.
            if (Lobby.Find(id) is { } other) Answer(other, player, false);
        }
        player.Send(OpCode.REP_DEL_BLACKLIST_TOC, new del_blacklist_toc { player_id = id });
    }

    void Mute(LocalPlayer player, long id)
    {
        if (id == player.Id || Lobby.Find(id) is not { } other)
        {
            player.Refuse(Refusal.NoSuchPlayer);
            return;
        }
        if (!player.Record.Muted.Contains(id)) player.Record.Muted.Add(id);
        Lobby.Save();
        player.Send(OpCode.REP_ADD_SCREEN_TOC, new add_screen_toc { player = MutedOf(other) });
    }

    static pb_friend_request RequestOf(LocalPlayer player) =>
        new() { id = player.Id, name = player.Name, facelook = player.Record.Face, level = player.Record.Level };
    static pb_blacklist_player BlockedOf(LocalPlayer player) =>
        new() { id = player.Id, name = player.Name, facelook = player.Record.Face, level = player.Record.Level };
    static pb_screen_player MutedOf(LocalPlayer player) =>
        new() { id = player.Id, name = player.Name, facelook = player.Record.Face, level = player.Record.Level };
}
