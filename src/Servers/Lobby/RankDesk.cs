using System;
using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>Keeps the leaderboards. Clients request the places that they show.</summary>
sealed class RankDesk : Desk
{
    /// <summary>Id of the leaderboard for survival without teams.</summary>
    const int Alone = 1004;

    /// <summary>Id of the leaderboard for survival in teams.</summary>
    const int InTeams = 1005;

    /// <summary>Number of places that clients show of a survival leaderboard.</summary>
    const int MostSurvivors = 100;

    const int MostAtOnce = 100;

    static readonly pb_battle_statistics nothing = new();

    public RankDesk(LocalLobby lobby) : base(lobby)
    {
        On<rank_level_tos>(OpCode.REQ_RANK_LEVEL_TOS, (player, wish) =>
        {
            var reply = new rank_level_toc();
            Sort(player, static record => record.Level * 1_000_000L + record.Exp)
                .Fill(reply, wish.beg_rank, wish.end_rank, static (line, record) => line.exp = record.Exp);
            player.Send(OpCode.REP_RANK_LEVEL_TOC, reply);
        });
        On<rank_io_score_tos>(OpCode.REQ_RANK_IO_SCORE_TOS, (player, wish) =>
        {
            pb_battle_statistics own = StatisticsOf(player.Record, LevelMode.IO);
            var reply = new rank_io_score_toc { win_count = own.win, total_count = own.count };
            Sort(player, LevelMode.IO).Fill(reply, wish.beg_rank, wish.end_rank, static (line, record) =>
            {
                pb_battle_statistics sum = StatisticsOf(record, LevelMode.IO);
                (line.score, line.win_count, line.total_count) = (sum.score, sum.win, sum.count);
            });
            player.Send(OpCode.REP_RANK_IO_SCORE_TOC, reply);
        });
        On<rank_group_score_tos>(OpCode.REQ_RANK_GROUP_SCORE_TOS, (player, wish) =>
        {
            var reply = new rank_group_score_toc();
            Sort(player, LevelMode.Team).Fill(reply, wish.beg_rank, wish.end_rank, static (line, record) =>
                (line.score, line.win_count, line.win_rate) = ScoreIn(record, LevelMode.Team));
            player.Send(OpCode.REP_RANK_GROUP_SCORE_TOC, reply);
        });
        On<rank_ob_score_tos>(OpCode.REQ_RANK_OB_SCORE_TOS, (player, wish) =>
        {
            var reply = new rank_ob_score_toc();
            Sort(player, LevelMode.OverThrowBattle).Fill(reply, wish.beg_rank, wish.end_rank, static (line, record) =>
                (line.score, line.win_count, line.win_rate) = ScoreIn(record, LevelMode.OverThrowBattle));
            player.Send(OpCode.REP_RANK_OB_SCORE_TOC, reply);
        });
        On<rank_character_tos>(OpCode.REQ_RANK_CHARACTER_TOS, (player, wish) =>
        {
            int hero = wish.character_id;
            var reply = new rank_character_toc { character_id = hero };
            Sort(player, record => ScoreWith(record, hero)).Fill(reply, wish.beg_rank, wish.end_rank, (line, record) =>
                (line.character_id, line.score) = (hero, ScoreWith(record, hero)));
            player.Send(OpCode.REP_RANK_CHARACTER_TOC, reply);
        });
        On<rank_survival_tos>(OpCode.REQ_RANK_SURVIVAL_TOS, (player, wish) =>
        {
            var reply = new rank_survival_toc { rank_id = wish.rank_id };
            Sort(player, record => record.Survived.TryGetValue(wish.rank_id, out var tally) ? tally.Won * 1_000_000L + tally.All : 0)
                .Fill(reply, wish.beg_rank, Math.Min(wish.end_rank, MostSurvivors), (line, record) =>
                    (line.win_count, line.total_count) = (record.Survived[wish.rank_id].Won, record.Survived[wish.rank_id].All));
            reply.max_rank = Math.Min(reply.max_rank, MostSurvivors);
            player.Send(OpCode.REP_RANK_SURVIVAL_TOC, reply);
        });
        lobby.MatchOver += static (player, report) =>
        {
            if (report.Mode != LevelMode.Survival) return;
            int board = report.Map.MaxPlayerPerCamp > 1 ? InTeams : Alone;
            if (!player.Record.Survived.TryGetValue(board, out var tally)) player.Record.Survived[board] = tally = new PlayerRecord.Tally();
            tally.All++;
            if (report.IsWon) tally.Won++;
        };
    }

    static pb_battle_statistics StatisticsOf(PlayerRecord record, LevelMode mode) => record.Statistics.Find(kind => kind.type == (int)mode) ?? nothing;

    /// <summary>Score of a player with a hero. Victories count most, then how often the player was the best.</summary>
    static int ScoreWith(PlayerRecord record, int hero) =>
        record.Heroes.Find(sum => sum.character_id == hero) is { } sum ? 10 * sum.win + 3 * sum.mvp + sum.count : 0;

    /// <summary>Returns the player's points, number of victories, and percentage of matches won in a mode.</summary>
    static (int Score, int Won, int Rate) ScoreIn(PlayerRecord record, LevelMode mode)
    {
        pb_battle_statistics sum = StatisticsOf(record, mode);
        return (sum.score, sum.win, sum.count > 0 ? sum.win * 100 / sum.count : 0);
    }

    Board Sort(LocalPlayer player, LevelMode mode) =>
        Sort(player, record => StatisticsOf(record, mode) is { count: > 0 } sum ? sum.score + 1 : 0);

    /// <summary>Sorts the players by a value, the highest first. Players with the value 0 are not on the leaderboard.</summary>
    Board Sort(LocalPlayer player, Func<PlayerRecord, long> worthOf) => new([.. Lobby.Players
        .Where(other => other.Name != "" && worthOf(other.Record) > 0)
        .OrderByDescending(other => worthOf(other.Record)).ThenBy(static other => other.Id)], player);

    sealed class Board(List<LocalPlayer> players, LocalPlayer own)
    {
        public void Fill<TLine>(IRankPage<TLine> page, int first, int last, Action<TLine, PlayerRecord> describe) where TLine : IRankLine, new()
        {
            (page.beg_rank, page.end_rank, page.max_rank) = (first, last, players.Count);
            page.rank_pos = players.IndexOf(own) + 1; // 0 for none
            first = Math.Max(1, first);
            last = Math.Min(Math.Min(last, players.Count), first + MostAtOnce - 1);
            for (int place = first; place <= last; place++)
            {
                LocalPlayer player = players[place - 1];
                var line = new TLine
                { rank_pos = place, player_id = player.Id, name = player.Name, facelook = player.Record.Face, level = player.Record.Level };
                describe(line, player.Record);
                page.players.Add(line);
            }
        }
    }
}
