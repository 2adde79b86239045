using DravGame.Framework;

namespace DravGame;

/// <summary>The player's friends.</summary>
public sealed partial class FriendModule : Singleton<FriendModule>
{
    public bool IsMyFriend(long playId) => false;
}
