using System.Collections.Generic;
using System.Linq;
using DravGame.Framework;
using DravNet;

namespace DravGame;

/// <summary>
/// Keeps copies of the server's lists of the player's friends, of friend requests, and of blocked and muted players. Also keeps the
/// invitations to a team that the player has received.
/// </summary>
public sealed partial class FriendModule : Singleton<FriendModule>
{
    readonly List<FriendInfo> friendsInfos = [];
    readonly List<pb_blacklist_player> blackList = [];
    readonly List<pb_screen_player> ignoreList = [];
    readonly List<long> requestedPlayerIDs = [];
    readonly Queue<receive_friend_join_team_toc> receivedInvites = new();

    /// <summary>Whether the player has accepted the last invitation to a team.</summary>
    public bool IsTeamJoinAccept { get; set; }

    /// <summary>Friends in the order in which they can play soonest. Sorted when the server sends all friends, and when one is added.</summary>
    public List<FriendInfo> FriendsInfos => friendsInfos;

    public List<pb_blacklist_player> BlackList => blackList;
    public List<pb_screen_player> IgnoreList => ignoreList;
    public List<FriendApplyInfo> FriendApplyInfos { get; } = [];

    public FriendInfo? FindFriend(long id) => friendsInfos.Find(friend => friend.id == id);
    public bool IsMyFriend(long playId) => FindFriend(playId) is not null;
    public bool IsApplyFriend(long playId) => FriendApplyInfos.Exists(player => player.id == playId);
    public bool IsBlackListFriend(long playId) => blackList.Exists(player => player.id == playId);
    public bool IsIgonrePlayer(long playId) => ignoreList.Exists(player => player.id == playId);

    /// <summary>Returns whether the local player's friend request to this player is still unanswered.</summary>
    public bool IsRequestedPlayerID(long playerID) => requestedPlayerIDs.Contains(playerID);

    public void AddRequestedPlayerID(long playerID)
    {
        if (!requestedPlayerIDs.Contains(playerID)) requestedPlayerIDs.Add(playerID);
    }

    public void RemoveRequestedPlayerID(long playerID) => requestedPlayerIDs.Remove(playerID);

    public void AddFriend(pb_friend friend)
    {
        if (FindFriend(friend.id) is { } known) known.Reset(friend);
        else
        {
            friendsInfos.Add(new FriendInfo(friend));
            SortFriend();
            ShowPopup(505);
        }
        MessageManager.DispatchMessage(MessageLocal.UpdateFriendList);
        RemoveApplyPlayer(friend.id);
    }

    public void RemoveFriend(long friendId) => RemoveFriend(friendId, 501);

    public void UpdateFriendNickName(long playerId, string nickName)
    {
        if (FindFriend(playerId) is not { } friend) return;
        friend.nickname = nickName;
        MessageManager.DispatchMessage(MessageLocal.FriendListNotify);
    }

    public void RemoveApplyPlayer(long playId)
    {
        if (Remove(FriendApplyInfos, player => player.id == playId)) MessageManager.DispatchMessage(MessageLocal.UpdateApplyList);
    }

    public void AddToBlackList(pb_blacklist_player friend)
    {
        RemoveFriend(friend.id, 502);
        RemoveApplyPlayer(friend.id);
        if (IsBlackListFriend(friend.id)) return;
        blackList.Add(friend);
        MessageManager.DispatchMessage(MessageLocal.FriendBlackListChange);
    }

    public void RemoveFromBlackList(long playerId)
    {
        if (Remove(blackList, player => player.id == playerId)) MessageManager.DispatchMessage(MessageLocal.FriendBlackListChange);
    }

    public void AddToIgnoreList(pb_screen_player player)
    {
        if (IsIgonrePlayer(player.id)) return;
        ignoreList.Add(player);
        MessageManager.DispatchMessage(MessageLocal.FriendIgnoreListChange);
        ShowPopup(503);
    }

    public void RemoveFromIgnoreList(long playerId)
    {
        if (Remove(ignoreList, player => player.id == playerId)) MessageManager.DispatchMessage(MessageLocal.FriendIgnoreListChange);
    }

    public void UpdateSocialState(int state)
    {
        if (DravNetworkManager.Instance.MainSocketPlayer is { } player) player.tag = state;
    }

    public bool IsExistTeamInvite() => receivedInvites.Count > 0;

    /// <summary>Returns the oldest invitation to a team and keeps it in the queue, which must not be empty.</summary>
    public receive_friend_join_team_toc PeekTeamInvite() => receivedInvites.Peek();

    public receive_friend_join_team_toc? PopTeamInvite() => receivedInvites.TryDequeue(out var invite) ? invite : null;
    public void ClearTeamInvite() => receivedInvites.Clear();

    /// <summary>Clears all lists at the log-out.</summary>
    public void Reset()
    {
        requestedPlayerIDs.Clear();
        FriendApplyInfos.Clear();
        ignoreList.Clear();
        blackList.Clear();
        friendsInfos.Clear();
        receivedInvites.Clear();
    }

    void RemoveFriend(long id, int tip)
    {
        if (!Remove(friendsInfos, friend => friend.id == id)) return;
        MessageManager.DispatchMessage(MessageLocal.FriendListNotify);
        ShowPopup(tip);
    }

    /// <summary>
    /// Sorts friends by state, and leaves those of the same state in their order. List.Sort would shuffle a long list whenever one of them comes or goes.
    /// </summary>
    void SortFriend()
    {
        FriendInfo[] sorted = [.. friendsInfos.OrderByDescending(static friend => friend.state)];
        friendsInfos.Clear();
        friendsInfos.AddRange(sorted);
    }

    static bool Remove<T>(List<T> list, System.Predicate<T> who)
    {
        int place = list.FindIndex(who);
        if (place >= 0) list.RemoveAt(place);
        return place >= 0;
    }
}
