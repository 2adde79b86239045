using System;
using System.Collections.Generic;

namespace DravGame;

// Keeps the data of all players in the team, room, found match or battle of this client's player.
public sealed partial class DravNetworkManager
{
    public DravTeamInfo? TeamInfomation { get; private set; }
    public DravRoomInfo? RoomInfomation { get; private set; }
    public DravMatchInfo? MatchInfomation { get; private set; }
    public DravBattleInfo? BattleInfomation { get; private set; }

    public void ReleasePlayerInfo()
    {
        ReleaseTeamInfo();
        ReleaseRoomInfo();
        ReleaseMatchInfo();
        ReleaseBattleInfo();
    }

    public void InitTeamInfo(long teamLeader, string teamKey) => TeamInfomation = new() { TeamLeaderId = teamLeader, TeamKey = teamKey };
    public void ReleaseTeamInfo() => TeamInfomation = null;
    public void OnTeamPlayerAdd(DravTeamPlayer player) => Add(TeamInfomation?.TeamMemInfoList, player, player.DravPlayerBase);
    public void OnTeamPlayerDestroy(long playerID) => Remove(TeamInfomation?.TeamMemInfoList, player => player.DravPlayerBase.PlayerID == playerID);
    public DravTeamPlayer? GetTeamPlayer(long playerID) => TeamInfomation?.TeamMemInfoList.Find(player => player.DravPlayerBase.PlayerID == playerID);
    public bool IsTeamMember(long playerID) => GetTeamPlayer(playerID) is not null;

    public void UpdateTeamPlayerState(long playerID, int state)
    {
        if (GetTeamPlayer(playerID) is { } player) player.TeamState = state;
    }

    public void InitRoomInfo(long roomLeader, string roomKey) => RoomInfomation = new() { RoomLeaderId = roomLeader, RoomKey = roomKey };
    public void ReleaseRoomInfo() => RoomInfomation = null;
    public void OnRoomPlayerAdd(DravRoomPlayer player) => Add(RoomInfomation?.RoomMemInfoList, player, player.DravPlayerBase);
    public void OnRoomPlayerDestroy(long playerID) => Remove(RoomInfomation?.RoomMemInfoList, player => player.DravPlayerBase.PlayerID == playerID);
    public DravRoomPlayer? GetRoomPlayer(long playerID) => RoomInfomation?.RoomMemInfoList.Find(player => player.DravPlayerBase.PlayerID == playerID);

    public void InitMatchInfo() => MatchInfomation = new();
    public void ReleaseMatchInfo() => MatchInfomation = null;
    public void OnMatchPlayerAdd(DravMatchPlayer player) => Add(MatchInfomation?.MatchMemInfoList, player, player.DravPlayerBase);

    public void SetMatchPlayerConfirm(long playerID)
    {
        if (MatchInfomation?.MatchMemInfoList.Find(player => player.DravPlayerBase.PlayerID == playerID) is { } found) found.MatchConfirm = true;
    }

    public void InitBattleInfo() => BattleInfomation = new();
    public void ReleaseBattleInfo() => BattleInfomation = null;

    public void OnBattlePlayerAdd(DravBattlePlayer player)
    {
        if (BattleInfomation is not { } battle) return;
        if (battle.BattleMemInfoDic.TryAdd(player.PlayerIndex, player)) battle.BattleMemInfoList.Add(player);
        else ReportDouble(player.DravPlayerBase);
    }

    public void OnBattlePlayerDestroy(int playerIndex)
    {
        if (BattleInfomation is { } battle && battle.BattleMemInfoDic.Remove(playerIndex, out var player)) battle.BattleMemInfoList.Remove(player);
    }

    /// <summary>Finds a player of the battle by the index of their seat.</summary>
    public DravBattlePlayer? GetBattlePlayer(int playerIndex)
    {
        if (BattleInfomation is not { } battle) return null;
        if (battle.BattleMemInfoDic.TryGetValue(playerIndex, out var player)) return player;
        MDebug.LogError("Canot find player" + playerIndex);
        return null;
    }

    public DravBattlePlayer? GetBattlePlayer(long playerID)
    {
        if (BattleInfomation is not { } battle) return null;
        var found = battle.BattleMemInfoList.Find(player => player.DravPlayerBase.PlayerID == playerID);
        if (found is null) MDebug.LogError("GetBattlePlayer == null" + playerID);
        return found;
    }

    static void Add<T>(List<T>? roster, T player, DravPlayer who) where T : class
    {
        if (roster is null) return;
        if (roster.Contains(player)) ReportDouble(who);
        else roster.Add(player);
    }

    static void Remove<T>(List<T>? roster, Predicate<T> who)
    {
        if (roster?.FindIndex(who) is { } index and >= 0) roster.RemoveAt(index);
    }

    static void ReportDouble(DravPlayer player) => MDebug.LogError("Already have this member" + player.PlayerID);
}
