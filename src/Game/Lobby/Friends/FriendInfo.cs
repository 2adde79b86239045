using DravNet;

namespace DravGame;

/// <summary>A friend of the player.</summary>
public sealed class FriendInfo
{
    public FriendInfo() { }
    public FriendInfo(pb_friend friend) => Reset(friend);

    public long id { get; set; }
    public string name { get; set; } = "";

    /// <summary>Name that the player has given to the friend. Only the player sees it.</summary>
    public string nickname { get; set; } = "";

    public int facelook { get; set; }
    public int level { get; set; }

    /// <summary>What the friend is doing, see <see cref="PlayerState"/>. The higher the value, the sooner the friend can play.</summary>
    public int state { get; set; }

    public int tag { get; set; }

    public void Reset(pb_friend friend)
    {
        (id, name, nickname) = (friend.id, friend.name ?? "", friend.nickname ?? "");
        (facelook, level, state, tag) = (friend.facelook, friend.level, friend.state, friend.tag);
    }
}

/// <summary>A player who has asked to become a friend.</summary>
public sealed class FriendApplyInfo
{
    public FriendApplyInfo() { }
    public FriendApplyInfo(pb_friend_request request) => Reset(request);

    public long id { get; set; }
    public string name { get; set; } = "";
    public int facelook { get; set; }
    public int level { get; set; }

    public void Reset(pb_friend_request request) => (id, name, facelook, level) = (request.id, request.name ?? "", request.facelook, request.level);
}

/// <summary>
/// What a player is doing. The higher the value, the sooner the player can join others. Friends can invite only a player in the lobby: nobody sees an invitation
/// while <see cref="Practising"/>, which is a lesson, a match without others, a recording or a match of others.
/// </summary>
public enum PlayerState { Away, InMatch, InRoom, InTeam, Searching, Practising, InLobby }
