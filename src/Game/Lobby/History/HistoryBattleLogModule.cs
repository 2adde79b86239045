using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using DravGame.Framework;
using DravNet;

namespace DravGame;

/// <summary>Keeps the player's last matches, and shows the result of each again on the result page.</summary>
public sealed class HistoryBattleLogModule : Singleton<HistoryBattleLogModule>
{
    const int Won = 11, Lost = 12, TeamSurvival = 6;
    internal const string NoScore = "0&0";

    internal const string LeftEarly = "中途退出";

    public List<SettlementLog> HistoryLogList { get; } = [];

    /// <summary>Replaces the list of past matches.</summary>
    public void GetHistoryLog(List<pb_battle_log> list)
    {
        HistoryLogList.Clear();
        HistoryLogList.AddRange(list.Select(static match => LogOf(match, Me?.playerID ?? 0)));
        MessageManager.DispatchMessage(MessageLocal.HISTORYLOG_UPDATE);
    }

    /// <summary>Makes the result page show a past match. Does nothing for an unknown index.</summary>
    public void SetSettleLog(int index)
    {
        if ((uint)index >= (uint)HistoryLogList.Count) return;
        SettlementLog log = HistoryLogList[index];
        ShowMatch(log, log.BattleTime.Split('\n')[^1]);
        ShowPlayers(log);
    }

    /// <summary>
    /// Returns the player's statistics for a mode, or null for a mode without matches. Mode 0 stands for all modes together.
    /// </summary>
    public BattleLog? GetBattleLogByMode(int mode) => Me?.PlayerBattleLog.GetValueOrDefault((byte)mode);

    /// <summary>Fills the result page with everything but the players.</summary>
    internal static void ShowMatch(SettlementLog log, string day)
    {
        SettlementSystem result = SettlementSystem.Instance;
        (result.m_LevelMode, result.Renege) = (log.Mode, !log.IsOver);
        result.BattleResultMapScore = log.ResultMapScore != "" ? log.ResultMapScore : NoScore;
        result.BattleResultTimeStamp = TimeStampOf(log);
        result.NameOldMatch(NameOf(log.Mode), MapOf(log) ?? "", day);
        (result.CampRankList, result.BattleResultWinCamp) = ([.. log.CampRank], log.CampRank.FirstOrDefault());
    }

    static SocketPlayer? Me => DravNetworkManager.Instance.MainSocketPlayer;

    static SettlementLog LogOf(pb_battle_log match, long self)
    {
        var log = new SettlementLog { Mode = match.type, MapID = match.map_id, IsOver = match.is_finish, ResultMapScore = match.resources ?? "" };
        log.CampRank.AddRange(match.camp_rank);
        log.BattleTime = string.Create(CultureInfo.InvariantCulture,
            $"{NameOf(match.type)}\n\n{match.time?.month}-{match.time?.day} {match.time?.hour}:{match.time?.minute:d2}");
        AddPlayers(log, match.players, match.best_express, self);
        if (match.type == (int)LevelMode.IO && match.is_finish) RankByScore(log);
        return log;
    }

    /// <param name="self">Id of the player whose result it is.</param>
    internal static void AddPlayers(SettlementLog log, List<pb_battle_log_player> players, pb_best_express? medals, long self)
    {
        for (int i = 0; i < players.Count; i++)
        {
            DravBattlePlayer player = PlayerOf(players[i], i, medals, self);
            log.BattlePlayerList.Add(player);
            if (player.IsSelf) (log.SelfIndex, log.BattleResult) = (i, ResultOf(log, player));
        }
    }

    static DravBattlePlayer PlayerOf(pb_battle_log_player player, int place, pb_best_express? best, long self)
    {
        bool isSelf = player.player_id == self;
        var record = new DravBattlePlayer(player.player_id, player.player_name ?? "", player.facelook, 0, 0, 0)
        {
            PlayerIndex = place,
            Camp = player.camp,
            HeroID = player.character_id,
            KillCount = player.k,
            DeathCount = player.d,
            AssistCount = player.a,
            MapScore = player.map_score,
            IsSelf = isSelf,
            IsFriend = isSelf || FriendModule.Instance.IsMyFriend(player.player_id),
        };
        if (best is null) return record;
        List<int>[] medals = [best.mvp, best.damage, best.injury, best.kill, best.assist, best.map, best.cure, best.legendary];
        for (int medal = 0; medal < medals.Length; medal++) record.ExpressMedal[medal] = medals[medal].Contains(place);
        return record;
    }

    internal static string NameOf(int mode) => mode == TeamSurvival ? StringMgr.GetWord("组队生存") : SettlementSystem.NameOf(mode);

    static string? MapOf(SettlementLog log) =>
        TableMapScriptable.Get()?.GetData(log.MapID) is { } map ? StringMgr.GetStrByID(eStringTypeEnum.Map, map.Description) : null;

    static string? ResultOf(SettlementLog log, DravBattlePlayer me) => log.Mode switch
    {
        (int)LevelMode.Team or (int)LevelMode.OverThrowBattle or (int)LevelMode.Rank =>
            StringMgr.GetStrByID(eStringTypeEnum.UI, log.CampRank is [var first, ..] && first == me.Camp ? Won : Lost),
        (int)LevelMode.IO or (int)LevelMode.Survival when !log.IsOver => StringMgr.GetWord(LeftEarly),
        (int)LevelMode.IO => Decimal(me.PlayerIndex + 1),
        (int)LevelMode.Survival or TeamSurvival => Decimal(me.MapScore),
        _ => null,
    };

    static void RankByScore(SettlementLog log)
    {
        log.BattlePlayerList = GameLogicRanking.Ranked(log.BattlePlayerList, static player => player.MapScore);
        int place = log.BattlePlayerList.FindIndex(static player => player.IsSelf);
        if (place >= 0) (log.SelfIndex, log.BattleResult) = (place, Decimal(place + 1));
    }

    /// <summary>Returns mode, map, day and time of the match in one line.</summary>
    static string TimeStampOf(SettlementLog log)
    {
        string time = log.BattleTime;
        if (MapOf(log) is { } map) time = ReplaceBreak(time, map);
        return ReplaceBreak(time, " ");

        static string ReplaceBreak(string text, string by) => text.IndexOf('\n') is >= 0 and var at ? text.Remove(at, 1).Insert(at, by) : text;
    }

    static void ShowPlayers(SettlementLog log)
    {
        DravNetworkManager network = DravNetworkManager.Instance;
        network.InitBattleInfo();
        SettlementSystem.Instance.BattleIOFocusPlayerRank = int.TryParse(log.BattleResult, CultureInfo.InvariantCulture, out int place) ? place : 0;
        foreach (DravBattlePlayer player in log.BattlePlayerList)
        {
            network.OnBattlePlayerAdd(player);
            if (!player.IsSelf) continue;
            DravBattleInfo battle = network.BattleInfomation!;
            (battle.CharacterShowId, battle.CharacterMainCharIndex) = (player.HeroID, player.PlayerIndex);
            if (Me is { } me) me.faction = player.Camp;
        }
    }

    static string Decimal(int number) => number.ToString(CultureInfo.InvariantCulture);
}
