using System.Collections.Generic;
using DravGame.Framework;
using DravNet;

namespace DravGame;

/// <summary>
/// With whom the player wants to have to do, and with whom not: friends, those who would like to become one, blocked and muted
/// players, and invitations to a team. The server keeps the lists, this is the client's copy.
/// </summary>
public sealed partial class FriendModule : Singleton<FriendModule>
{
    readonly List<FriendInfo> mFriendsInfos = [];
    readonly List<pb_blacklist_player> mBlackList = [];
    readonly List<pb_screen_player> mIgnoreList = [];
    readonly List<long> mRequestedPlayerIDs = [];
    readonly Queue<receive_friend_join_team_toc> mReceiveedInvites = new();

    /// <summary>The answer to the last invitation.</summary>
    public bool IsTeamJoinAccept { get; set; }

    /// <summary>Who can play first, as of the last list or new friend.</summary>
    public List<FriendInfo> FriendsInfos => mFriendsInfos;

    public List<pb_blacklist_player> BlackList => mBlackList;
    public List<pb_screen_player> IgnoreList => mIgnoreList;
    public List<FriendApplyInfo> FriendApplyInfos { get; } = [];

    public bool IsMyFriend(long playId) => FindFriend(playId) is not null;
    public bool IsApplyFriend(long playId) => FriendApplyInfos.Exists(player => player.id == playId);
    public bool IsBlackListFriend(long playId) => mBlackList.Exists(player => player.id == playId);
    public bool IsIgonrePlayer(long playId) => mIgnoreList.Exists(player => player.id == playId);

    /// <summary>The player has asked them, and they have not answered yet.</summary>
    public bool IsRequestedPlayerID(long playerID) => mRequestedPlayerIDs.Contains(playerID);

    public void AddRequestedPlayerID(long playerID)
    {
        if (!mRequestedPlayerIDs.Contains(playerID)) mRequestedPlayerIDs.Add(playerID);
    }

    public void RemoveRequestedPlayerID(long playerID) => mRequestedPlayerIDs.Remove(playerID);

    public void AddFriend(pb_friend friend)
    {
        if (FindFriend(friend.id) is { } known) known.Reset(friend);
        else
        {
            mFriendsInfos.Add(new FriendInfo(friend));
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
        mBlackList.Add(friend);
        MessageManager.DispatchMessage(MessageLocal.FriendBlackListChange);
    }

    public void RemoveFromBlackList(long playerId)
    {
        if (Remove(mBlackList, player => player.id == playerId)) MessageManager.DispatchMessage(MessageLocal.FriendBlackListChange);
    }

    public void AddToIgnoreList(pb_screen_player player)
    {
        if (IsIgonrePlayer(player.id)) return;
        mIgnoreList.Add(player);
        MessageManager.DispatchMessage(MessageLocal.FriendIgnoreListChange);
        ShowPopup(503);
    }

    public void RemoveFromIgnoreList(long playerId)
    {
        if (Remove(mIgnoreList, player => player.id == playerId)) MessageManager.DispatchMessage(MessageLocal.FriendIgnoreListChange);
    }

    public void UpdateSocialState(int state)
    {
        if (DravNetworkManager.Instance.MainSocketPlayer is { } player) player.tag = state;
    }

    public bool IsExistTeamInvite() => mReceiveedInvites.Count > 0;

    /// <summary>The oldest one stays in the queue, which must not be empty.</summary>
    public receive_friend_join_team_toc PeekTeamInvite() => mReceiveedInvites.Peek();

    public receive_friend_join_team_toc? PopTeamInvite() => mReceiveedInvites.TryDequeue(out var invite) ? invite : null;
    public void ClearTeamInvite() => mReceiveedInvites.Clear();

    /// <summary>At the log-out.</summary>
    public void Reset()
    {
        mRequestedPlayerIDs.Clear();
        FriendApplyInfos.Clear();
        mIgnoreList.Clear();
        mBlackList.Clear();
        mFriendsInfos.Clear();
        mReceiveedInvites.Clear();
    }

    FriendInfo? FindFriend(long id) => mFriendsInfos.Find(friend => friend.id == id);

    void RemoveFriend(long id, int tip)
    {
        if (!Remove(mFriendsInfos, friend => friend.id == id)) return;
        MessageManager.DispatchMessage(MessageLocal.FriendListNotify);
        ShowPopup(tip);
    }

    void SortFriend() => mFriendsInfos.Sort(static (a, b) => b.state.CompareTo(a.state));

    static bool Remove<T>(List<T> list, System.Predicate<T> who)
    {
        int place = list.FindIndex(who);
        if (place >= 0) list.RemoveAt(place);
        return place >= 0;
    }
}
