using System;
using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

public sealed partial class PlayerRecord
{
    /// <summary>By board, matches of survival and how many of them were won.</summary>
    public Dictionary<int, Tally> Survived { get; set; } = [];

    public sealed class Tally
    {
        public int Won { get; set; }
        public int All { get; set; }
    }
}

/// <summary>The boards of the best players. Clients ask for the places that they show.</summary>
sealed class RankDesk : Desk
{
    /// <summary>The boards of survival, of which clients read no more places.</summary>
    const int Alone = 1004, InTeams = 1005, MostSurvivors = 100;

    const int MostAtOnce = 100;

    static readonly pb_battle_statistics nothing = new();

    public RankDesk(LocalLobby lobby) : base(lobby)
    {
        On<rank_level_tos>(OpCode.REQ_RANK_LEVEL_TOS, (player, wish) =>
        {
            Board board = Sort(player, static record => record.Level * 1_000_000L + record.Exp);
            var reply = new rank_level_toc { beg_rank = wish.beg_rank, end_rank = wish.end_rank, rank_pos = board.Own, max_rank = board.Size };
            board.Fill(reply.players, wish.beg_rank, wish.end_rank, static place => new pb_rank_level_player
            {
                rank_pos = place.Number, player_id = place.Id, name = place.Name, facelook = place.Record.Face,
                level = place.Record.Level, exp = place.Record.Exp
            });
            player.Send(OpCode.REP_RANK_LEVEL_TOC, reply);
        });
        On<rank_io_score_tos>(OpCode.REQ_RANK_IO_SCORE_TOS, (player, wish) =>
        {
            Board board = Sort(player, LevelMode.IO);
            pb_battle_statistics own = StatisticsOf(player.Record, LevelMode.IO);
            var reply = new rank_io_score_toc
            { beg_rank = wish.beg_rank, end_rank = wish.end_rank, rank_pos = board.Own, max_rank = board.Size, win_count = own.win, total_count = own.count };
            board.Fill(reply.players, wish.beg_rank, wish.end_rank, static place => new pb_rank_player
            {
                rank_pos = place.Number, player_id = place.Id, name = place.Name, facelook = place.Record.Face, level = place.Record.Level,
                score = place.Sum.score, win_count = place.Sum.win, total_count = place.Sum.count,
            });
            player.Send(OpCode.REP_RANK_IO_SCORE_TOC, reply);
        });
        On<rank_group_score_tos>(OpCode.REQ_RANK_GROUP_SCORE_TOS, (player, wish) =>
        {
            Board board = Sort(player, LevelMode.Team);
            var reply = new rank_group_score_toc { beg_rank = wish.beg_rank, end_rank = wish.end_rank, rank_pos = board.Own, max_rank = board.Size };
            board.Fill(reply.players, wish.beg_rank, wish.end_rank, static place => new pb_rank_group_score_player
            {
                rank_pos = place.Number, player_id = place.Id, name = place.Name, facelook = place.Record.Face, level = place.Record.Level,
                score = place.Sum.score, win_count = place.Sum.win, win_rate = place.WinRate,
            });
            player.Send(OpCode.REP_RANK_GROUP_SCORE_TOC, reply);
        });
        On<rank_ob_score_tos>(OpCode.REQ_RANK_OB_SCORE_TOS, (player, wish) =>
        {
            Board board = Sort(player, LevelMode.OverThrowBattle);
            var reply = new rank_ob_score_toc { beg_rank = wish.beg_rank, end_rank = wish.end_rank, rank_pos = board.Own, max_rank = board.Size };
            board.Fill(reply.players, wish.beg_rank, wish.end_rank, static place => new pb_rank_ob_score_player
            {
                rank_pos = place.Number, player_id = place.Id, name = place.Name, facelook = place.Record.Face, level = place.Record.Level,
                score = place.Sum.score, win_count = place.Sum.win, win_rate = place.WinRate,
            });
            player.Send(OpCode.REP_RANK_OB_SCORE_TOC, reply);
        });
        On<rank_character_tos>(OpCode.REQ_RANK_CHARACTER_TOS, (player, wish) =>
        {
            Board board = Sort(player, record => ScoreWith(record, wish.character_id));
            var reply = new rank_character_toc
            { character_id = wish.character_id, beg_rank = wish.beg_rank, end_rank = wish.end_rank, rank_pos = board.Own, max_rank = board.Size };
            board.Fill(reply.players, wish.beg_rank, wish.end_rank, place => new pb_rank_character_player
            {
                rank_pos = place.Number, player_id = place.Id, name = place.Name, facelook = place.Record.Face, level = place.Record.Level,
                character_id = wish.character_id, score = ScoreWith(place.Record, wish.character_id),
            });
            player.Send(OpCode.REP_RANK_CHARACTER_TOC, reply);
        });
        On<rank_survival_tos>(OpCode.REQ_RANK_SURVIVAL_TOS, (player, wish) =>
        {
            Board board = Sort(player, record => record.Survived.TryGetValue(wish.rank_id, out var tally) ? tally.Won * 1_000_000L + tally.All : 0);
            int last = Math.Min(wish.end_rank, MostSurvivors);
            var reply = new rank_survival_toc
            { rank_id = wish.rank_id, beg_rank = wish.beg_rank, end_rank = last, rank_pos = board.Own, max_rank = Math.Min(board.Size, MostSurvivors) };
            board.Fill(reply.players, wish.beg_rank, last, place => new pb_rank_survival_player
            {
                rank_pos = place.Number, player_id = place.Id, name = place.Name, facelook = place.Record.Face, level = place.Record.Level,
                win_count = place.Record.Survived[wish.rank_id].Won, total_count = place.Record.Survived[wish.rank_id].All,
            });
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

    /// <summary>Victories count most, then how often the player was the best.</summary>
    static int ScoreWith(PlayerRecord record, int hero) =>
        record.Heroes.Find(sum => sum.character_id == hero) is { } sum ? 10 * sum.win + 3 * sum.mvp + sum.count : 0;

    Board Sort(LocalPlayer player, LevelMode mode) => Sort(player, record => StatisticsOf(record, mode) is { count: > 0 } sum ? sum.score + 1 : 0, mode);

    /// <summary>Who is worth nothing has no place.</summary>
    Board Sort(LocalPlayer player, Func<PlayerRecord, long> worthOf, LevelMode mode = default) => new(
        [.. Lobby.Players.Where(other => other.Name != "" && worthOf(other.Record) > 0)
            .OrderByDescending(other => worthOf(other.Record)).ThenBy(static other => other.Id)], player, mode);

    readonly record struct Place(int Number, LocalPlayer Player, LevelMode Mode)
    {
        public long Id => Player.Id;
        public string Name => Player.Name;
        public PlayerRecord Record => Player.Record;
        public pb_battle_statistics Sum => StatisticsOf(Record, Mode);

        /// <summary>Of 100.</summary>
        public int WinRate => Sum.count > 0 ? Sum.win * 100 / Sum.count : 0;
    }

    sealed class Board(List<LocalPlayer> players, LocalPlayer own, LevelMode mode)
    {
        public int Size => players.Count;

        /// <summary>0 for none.</summary>
        public int Own { get; } = players.IndexOf(own) + 1;

        public void Fill<T>(List<T> answer, int first, int last, Func<Place, T> describe)
        {
            first = Math.Max(1, first);
            last = Math.Min(Math.Min(last, Size), first + MostAtOnce - 1);
            for (int number = first; number <= last; number++) answer.Add(describe(new Place(number, players[number - 1], mode)));
        }
    }
}
