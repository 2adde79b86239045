using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>With whom the player is in a team, in a room, in the search for a match and in a battle.</summary>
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

    public void InitTeamInfo(long _teamLeader, string _teamKey) => TeamInfomation = new() { TeamLeaderId = _teamLeader, TeamKey = _teamKey };
    public void ReleaseTeamInfo() => TeamInfomation = null;
    public void OnTeamPlayerAdd(DravTeamPlayer _player) => Add(TeamInfomation?.TeamMemInfoList, _player, _player.DravPlayerBase);
    public void OnTeamPlayerDestroy(long _playerID) => Remove(TeamInfomation?.TeamMemInfoList, player => player.DravPlayerBase.PlayerID == _playerID);
    public DravTeamPlayer? GetTeamPlayer(long _playerID) => TeamInfomation?.TeamMemInfoList.Find(player => player.DravPlayerBase.PlayerID == _playerID);
    public bool IsTeamMember(long playerID) => GetTeamPlayer(playerID) is not null;

    public void UpdateTeamPlayerState(long _playerID, int _state)
    {
        if (GetTeamPlayer(_playerID) is { } player) player.TeamState = _state;
    }

    public void InitRoomInfo(long _roomLeader, string _roomKey) => RoomInfomation = new() { RoomLeaderId = _roomLeader, RoomKey = _roomKey };
    public void ReleaseRoomInfo() => RoomInfomation = null;
    public void OnRoomPlayerAdd(DravRoomPlayer _player) => Add(RoomInfomation?.RoomMemInfoList, _player, _player.DravPlayerBase);
    public void OnRoomPlayerDestroy(long _playerID) => Remove(RoomInfomation?.RoomMemInfoList, player => player.DravPlayerBase.PlayerID == _playerID);
    public DravRoomPlayer? GetRoomPlayer(long _playerID) => RoomInfomation?.RoomMemInfoList.Find(player => player.DravPlayerBase.PlayerID == _playerID);

    public void InitMatchInfo() => MatchInfomation = new();
    public void ReleaseMatchInfo() => MatchInfomation = null;
    public void OnMatchPlayerAdd(DravMatchPlayer _player) => Add(MatchInfomation?.MatchMemInfoList, _player, _player.DravPlayerBase);

    public void SetMatchPlayerConfirm(long _playerID)
    {
        if (MatchInfomation?.MatchMemInfoList.Find(player => player.DravPlayerBase.PlayerID == _playerID) is { } found) found.MatchConfirm = true;
    }

    public void InitBattleInfo() => BattleInfomation = new();
    public void ReleaseBattleInfo() => BattleInfomation = null;

    public void OnBattlePlayerAdd(DravBattlePlayer _player)
    {
        if (BattleInfomation is not { } battle) return;
        if (battle.BattleMemInfoDic.TryAdd(_player.PlayerIndex, _player)) battle.BattleMemInfoList.Add(_player);
        else ReportDouble(_player.DravPlayerBase);
    }

    public void OnBattlePlayerDestroy(int _playerIndex)
    {
        if (BattleInfomation is { } battle && battle.BattleMemInfoDic.Remove(_playerIndex, out var player)) battle.BattleMemInfoList.Remove(player);
    }

    /// <summary>By seat.</summary>
    public DravBattlePlayer? GetBattlePlayer(int _playerIndex)
    {
        if (BattleInfomation is not { } battle) return null;
        if (battle.BattleMemInfoDic.TryGetValue(_playerIndex, out var player)) return player;
        MDebug.LogError("Canot find player" + _playerIndex);
        return null;
    }

    public DravBattlePlayer? GetBattlePlayer(long _playerID)
    {
        if (BattleInfomation is not { } battle) return null;
        var found = battle.BattleMemInfoList.Find(player => player.DravPlayerBase.PlayerID == _playerID);
        if (found is null) MDebug.LogError("GetBattlePlayer == null" + _playerID);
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
