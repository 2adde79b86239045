using System.Collections.Generic;
using DravGame.Framework;

namespace DravGame;

/// <summary>The player's friends, and who would like to become one.</summary>
public sealed partial class FriendModule : Singleton<FriendModule>
{
    public List<FriendApplyInfo> mFriendApplyInfos { get; } = [];

    public bool IsMyFriend(long playId) => false;
}

public sealed class FriendApplyInfo;
