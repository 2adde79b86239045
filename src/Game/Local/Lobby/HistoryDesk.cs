using System;
using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

public sealed partial class PlayerRecord
{
    /// <summary>The latest first.</summary>
    public List<pb_battle_log> Matches { get; set; } = [];

    /// <summary>One for each kind of match.</summary>
    public List<pb_battle_statistics> Statistics { get; set; } = [];
}

/// <summary>What players did in their matches: the last ones whole, of all of them the sums.</summary>
sealed class HistoryDesk : Desk
{
    const int MostMatches = 50;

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
        lobby.MatchOver += (player, report) =>
        {
            pb_best_express medals = Medals.Of(report.Players);
            player.Record.Matches.Insert(0, LogOf(report, medals));
            if (player.Record.Matches.Count > MostMatches) player.Record.Matches.RemoveAt(MostMatches);
            if (report.Own is { } own) Count(player.Record.Statistics, report, own, medals.mvp.Contains(own.index));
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
        log.players.AddRange(report.Players.Select(static player => new pb_battle_log_player
        {
            player_id = player.player_id,
            player_name = player.name,
            character_id = player.character_id,
            camp = player.camp,
            k = player.k,
            d = player.d,
            a = player.a,
            map_score = player.map_score,
        }));
        return log;
    }

    static void Count(List<pb_battle_statistics> all, MatchReport report, pb_battle_player_result own, bool isBest)
    {
        if (all.Find(kind => kind.type == (int)report.Mode) is not { } sum) all.Add(sum = new pb_battle_statistics { type = (int)report.Mode });
        sum.count++;
        if (isBest) sum.mvp++;
        if (report.IsWon) sum.win++;
        sum.k += own.k;
        sum.d += own.d;
        sum.a += own.a;
        sum.k3 += own.triple_kill;
        sum.k4 += own.ultra_kill;
        sum.k5 += own.penta_kill;
        sum.kg += own.legendary_kill;
        sum.damage += own.damage;
        sum.injury += own.injury;
        sum.cure += own.cure;
        sum.max_kill = Math.Max(sum.max_kill, own.k);
        sum.max_assist = Math.Max(sum.max_assist, own.a);
        sum.max_damage = Math.Max(sum.max_damage, own.damage);
        sum.max_injury = Math.Max(sum.max_injury, own.injury);
        sum.max_cure = Math.Max(sum.max_cure, own.cure);
        sum.max_map = Math.Max(sum.max_map, own.map_score);
    }
}
