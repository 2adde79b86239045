using System;
using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>Keeps each player's match history: the last matches in full, and totals of all matches.</summary>
sealed class HistoryDesk : Desk
{
    const int MostMatches = 50;

    /// <summary>Points on the leaderboards for the first place in a match.</summary>
    const int First = 20;

    /// <summary>Points on the leaderboards for the last place in a match.</summary>
    const int Last = -10;

    /// <summary>Number of matches between two camps that a player must have played before victories make the opponents stronger.</summary>
    const int EasyMatches = 2;

    public HistoryDesk(LocalLobby lobby) : base(lobby)
    {
        On<get_battle_log_tos>(OpCode.REQ_GET_BATTLE_LOG_TOS, static (player, _) =>
        {
            var reply = new get_battle_log_toc();
            reply.list.AddRange(player.Record.Matches);
            player.Send(OpCode.REP_GET_BATTLE_LOG_TOC, reply);
        });
        On<get_battle_statistics_tos>(OpCode.REQ_GET_BATTLE_STATISTICS_TOS, static (player, _) =>
        {
            var reply = new get_battle_statistics_toc();
            reply.list.AddRange(player.Record.Statistics);
            player.Send(OpCode.REP_GET_BATTLE_STATISTICS_TOC, reply);
        });
        On<get_character_statistics_tos>(OpCode.REQ_GET_CHARACTER_STATISTICS_TOS, static (player, wish) => player.Send(OpCode.REP_GET_CHARACTER_STATISTICS_TOC,
            new get_character_statistics_toc { character_id = wish.character_id, statistics = HeroOf(player.Record, wish.character_id) }));
        lobby.MatchOver += (player, report) =>
        {
            pb_best_express medals = report.Best;
            player.Record.Matches.Insert(0, LogOf(report, medals));
            if (player.Record.Matches.Count > MostMatches) player.Record.Matches.RemoveAt(MostMatches);
            if (report.Own is { } own)
            {
                Count(player.Record.Statistics, report, own, medals.mvp.Contains(own.index));
                Count(player.Record, report, own, medals);
                if (report.Camps.Count == 2) SetPitch(player.Record, report);
            }
            Lobby.Save();
        };
    }

    static pb_battle_log LogOf(MatchReport report, pb_best_express medals)
    {
        DateTime now = DateTime.Now;
        var log = new pb_battle_log
        {
            map_id = report.Map.ID,
            type = (int)report.Mode,
            time = new pb_time { year = now.Year, month = now.Month, day = now.Day, hour = now.Hour, minute = now.Minute, second = now.Second },
            is_finish = report.IsFinished,
            best_express = medals,
            resources = report.Score,
        };
        log.camp_rank.AddRange(report.Camps);
        log.players.AddRange(report.Lines);
        return log;
    }

    static void Count(List<pb_battle_statistics> all, MatchReport report, pb_battle_player_result own, bool isBest)
    {
        if (all.Find(kind => kind.type == (int)report.Mode) is not { } sum) all.Add(sum = new pb_battle_statistics { type = (int)report.Mode });
        Add(sum, report, own);
        sum.score = Math.Max(0, sum.score + PointsOf(report));
        if (isBest) sum.mvp++;
        sum.k3 += own.triple_kill;
        sum.k4 += own.ultra_kill;
        sum.k5 += own.penta_kill;
        sum.kg += own.legendary_kill;
    }

    static void Add(IMatchSums sum, MatchReport report, pb_battle_player_result own)
    {
        sum.count++;
        if (report.IsWon) sum.win++;
        sum.k += own.k;
        sum.d += own.d;
        sum.a += own.a;
        sum.damage = Sum(sum.damage, own.damage);
        sum.injury = Sum(sum.injury, own.injury);
        sum.cure = Sum(sum.cure, own.cure);
        sum.max_kill = Math.Max(sum.max_kill, own.k);
        sum.max_assist = Math.Max(sum.max_assist, own.a);
        sum.max_damage = Math.Max(sum.max_damage, own.damage);
        sum.max_injury = Math.Max(sum.max_injury, own.injury);
        sum.max_cure = Math.Max(sum.max_cure, own.cure);
        sum.max_map = Math.Max(sum.max_map, own.map_score);
    }

    static void SetPitch(PlayerRecord record, MatchReport report)
    {
        bool isNew = record.Matches.Count(static match => match.camp_rank.Count == 2) <= EasyMatches;
        int step = report switch
        {
            { Place: 0 } => 0,
            { IsWon: false } => -1,
            _ => isNew ? 0 : 1,
        };
        record.Pitch = Math.Clamp(record.Pitch + step, ComputerLevels.LowestPitch, ComputerLevels.HighestPitch);
    }

    /// <summary>Returns the leaderboard points for a match. They fall evenly from the first place to the last; 0 without a place.</summary>
    static int PointsOf(MatchReport report)
    {
        int camps = report.Players.DistinctBy(static player => player.camp).Count(), places = report.Mode switch
        {
            LevelMode.IO => report.Players.Count,
            // Phantoms (simulated players) have places, too: in threes for a player with team-mates.
            LevelMode.Survival => camps + SurvivalMode.PlacesOf(GameConst.PhantomCount.Whole,
                hasTeams: report.Players.Count(player => player.camp == report.Own?.camp) > 1),
            _ => camps,
        };
        return report.Place == 0 ? 0 : First - (First - Last) * (Math.Min(report.Place, places) - 1) / Math.Max(1, places - 1);
    }

    static pb_character_statistics HeroOf(PlayerRecord record, int hero) =>
        record.Heroes.Find(sum => sum.character_id == hero) ?? new pb_character_statistics { character_id = hero };

    /// <summary>Adds a match to the totals of the hero that the player has played.</summary>
    static void Count(PlayerRecord record, MatchReport report, pb_battle_player_result own, pb_best_express medals)
    {
        pb_character_statistics sum = HeroOf(record, own.character_id);
        if (sum.count == 0) record.Heroes.Add(sum);
        Add(sum, report, own);
        List<int>[] all = [medals.mvp, medals.damage, medals.injury, medals.kill, medals.assist, medals.map, medals.cure, medals.legendary];
        for (int medal = 1; medal <= all.Length; medal++)
        {
            if (!all[medal - 1].Contains(own.index)) continue;
            if (sum.medal_list.Find(known => known.medal == medal) is not { } known) sum.medal_list.Add(known = new pb_medal_statistics { medal = medal });
            known.count++;
        }
        sum.mvp = sum.medal_list.Find(static medal => medal.medal == 1)?.count ?? 0;
    }
}
