using System.Linq;
using DravGame;
using DravNet;
using Xunit;

namespace Game.Tests.Lobby;

public sealed class FriendModuleTests : LobbyRun
{
    const int NewFriend = 505, Blocked = 502;

    static FriendModule Friends => FriendModule.Instance;

    static pb_friend Friend(long id, int state = 0) => new() { id = id, name = $"F{id}", nickname = "", state = state };

    void Hear<T>(OpCode code, T record) => Friends.HandleMessage(Said(code, record));

    string[] Tips => [.. Calls.Where(static call => call.StartsWith("SmallPopupCtrl.Awake"))];

    [Fact]
    public void AFriendListOfTheServerReplacesTheKnownOne()
    {
        Friends.AddRequestedPlayerID(5);
        var lists = new get_friend_list_toc();
        long[] away = [.. Enumerable.Range(10, 20)];
        lists.friend_list.AddRange([Friend(1), Friend(2, 2), Friend(3, 1), .. away.Select(static id => Friend(id))]);
        lists.request_list.Add(new pb_friend_request { id = 4, name = "" });
        Assert.Equal("FriendListNotify", Told(() =>
        {
            Hear(OpCode.REP_GET_FRIEND_LIST_TOC, lists);
        }, MessageLocal.FriendListNotify, MessageLocal.UpdateFriendList));
        Hear(OpCode.REP_GET_FRIEND_LIST_TOC, lists);
        Assert.Equal([2, 3, 1, .. away], Friends.FriendsInfos.Select(static friend => friend.id));
        Assert.Equal((true, true, true, false), (Friends.IsMyFriend(1), Friends.IsApplyFriend(4), Friends.IsRequestedPlayerID(5), Friends.IsMyFriend(4)));
    }

    [Fact]
    public void ABlockedPlayerIsNoFriendAndMayNotAsk()
    {
        Hear(OpCode.REP_ADD_FRIEND_TOC, new add_friend_toc { friend = Friend(3) });
        Hear(OpCode.REP_ADD_FRIEND_TOC, new add_friend_toc { friend = Friend(3, 1) });
        Assert.Equal([$"SmallPopupCtrl.Awake({StringMgr.GetStrByID(eStringTypeEnum.Tips, NewFriend)})"], Tips);
        Hear(OpCode.REP_RECEIVE_FRIEND_REQUEST_TOC, new receive_friend_request_toc { request = new pb_friend_request { id = 3, name = "" } });
        string told = Told(() => Hear(OpCode.REP_ADD_BLACKLIST_TOC, new add_blacklist_toc { player = new pb_blacklist_player { id = 3, name = "" } }),
            MessageLocal.FriendBlackListChange, MessageLocal.UpdateApplyList, MessageLocal.FriendListNotify);
        Assert.Equal("FriendListNotify UpdateApplyList FriendBlackListChange", told);
        Assert.Contains(StringMgr.GetStrByID(eStringTypeEnum.Tips, Blocked), Tips[^1]);
        Assert.Equal((0, 0, 1), (Friends.FriendsInfos.Count, Friends.FriendApplyInfos.Count, Friends.BlackList.Count));
        Friends.AddToIgnoreList(new pb_screen_player { id = 4, name = "" });
        Assert.True(Friends.IsIgonrePlayer(4));
        Friends.RemoveFromBlackList(3);
        Friends.RemoveFromIgnoreList(4);
        Assert.Equal((0, 0), (Friends.BlackList.Count, Friends.IgnoreList.Count));
    }

    [Fact]
    public void InvitationsWaitOnceForEachFriendAndNotForThoseInATeam()
    {
        Invite(3);
        Invite(3);
        Invite(4);
        DravNetworkManager.Instance.InitTeamInfo(1, "key");
        Invite(5);
        Assert.Equal([3, 4], new[] { Friends.PopTeamInvite()!.friend.id, Friends.PopTeamInvite()!.friend.id });
        Assert.False(Friends.IsExistTeamInvite());

        void Invite(long friend) =>
            Hear(OpCode.REP_RECEIVE_FRIEND_JOIN_TEAM_TOC, new receive_friend_join_team_toc { friend = Friend(friend), teamkey = "key" });
    }
}
