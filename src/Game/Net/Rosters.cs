/*
 * Holds the members of a team, room, match or battle as plain data, with lists that start empty so
 * they can be filled or looped over at once.
 */
using System.Collections.Generic;

namespace DravGame;

public sealed class DravTeamInfo
{
    public long TeamLeaderId;
    public string TeamKey = "";
    public List<DravTeamPlayer> TeamMemInfoList = [];
}

public sealed class DravRoomInfo
{
    public long RoomLeaderId;
    public string RoomKey = "";
    public int RoomMapId;
    public List<DravRoomPlayer> RoomMemInfoList = [];
}

public sealed class DravMatchInfo
{
    public List<DravMatchPlayer> MatchMemInfoList = [];
}

/// <summary>
/// The list and the dictionary are separate, so a player added to one must also be added to the
/// other.
/// </summary>
public sealed class DravBattleInfo
{
    public List<DravBattlePlayer> BattleMemInfoList = [];

    /// <summary>The players of the battle by the index of their seat.</summary>
    public Dictionary<int, DravBattlePlayer> BattleMemInfoDic = new();

    public int CharacterShowId = 1;
    public int CharacterMainCharIndex;
    public int MaxPlayerCount;
}
