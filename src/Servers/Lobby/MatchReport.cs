using System;
using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>Result of a match for one player, with the reward that the lobby sets.</summary>
sealed class MatchReport(LocalPlayer player, LocalMatch? match, TableMap map, List<pb_battle_player_result> players)
{
    /// <summary>Number of logic frames for which a player must survive to get the full reward without a victory: three minutes.</summary>
    const int FramesForPay = 2700;

    public TableMap Map => map;
    public List<pb_battle_player_result> Players => players;

    /// <summary>
    /// Results of all players, for match histories and viewers. In survival, the player's own entry has their place instead of their score, because clients
    /// read the place from that field.
    /// </summary>
    public IEnumerable<pb_battle_log_player> Lines => players.Select(player => new pb_battle_log_player
    {
        player_id = player.player_id,
        player_name = player.name,
        character_id = player.character_id,
        camp = player.camp,
        k = player.k,
        d = player.d,
        a = player.a,
        map_score = Mode == LevelMode.Survival && player == Own ? Place : player.map_score,
        facelook = match?.FaceOf(player.player_id) ?? 1,
    });

    public pb_battle_player_result? Own { get; } = players.Find(result => result.player_id == player.Id);

    public required LevelMode Mode { get; init; }

    /// <summary>Numbers of the camps from the first place to the last; empty where each player fights alone.</summary>
    public IReadOnlyList<int> Camps { get; init; } = [];

    /// <summary>False when the player has left the match early.</summary>
    public bool IsFinished { get; init; } = true;

    /// <summary>Scores of all camps, separated by ampersands, that of the player's camp first; empty in modes without such scores.</summary>
    public string Score { get; init; } = "";

    /// <summary>Place of the player, or of their camp where camps fight, from 1; 0 when the player has left early, or the place is unknown.</summary>
    public int Place { get => IsFinished ? field : 0; init; }

    /// <summary>Number of logic frames until the match was over for the player.</summary>
    public int Frames { get; init; }

    /// <summary>
    /// Fraction of the full reward that the player gets, up to 1. In survival, which can be over for a player within a minute, it grows with the time played:
    /// otherwise many short matches would pay more than good ones.
    /// </summary>
    public float Share => Mode == LevelMode.Survival && !IsWon ? Math.Min(1, (float)Frames / FramesForPay) : 1;

    public bool IsWon => Place == 1;

    /// <summary>
    /// True when the match has ended for all its players at once. In survival the others play on, and a match between camps has no winner for a player who leaves
    /// early.
    /// </summary>
    public bool IsOverForAll => Mode switch
    {
        LevelMode.Survival => false,
        LevelMode.IO => IsFinished,
        _ => Camps is [> 0, ..],
    };

    /// <summary>Returns the scores of all camps like <see cref="Score"/>, but with that of the given camp first.</summary>
    public string ScoreSeenBy(int camp) => SettlementSystem.ScoresSeenBy(camp, Score, Own?.camp ?? 1);

    /// <summary>
    /// The best players of the match. Nobody when others play on, as after a defeat in survival or when the player has left early: the best are not known yet.
    /// </summary>
    public pb_best_express Best => IsFinished && (Mode != LevelMode.Survival || IsWon) ? Medals.Of(players, Mode) : new pb_best_express();

    public int Exp { get; set; }
    public int Gold { get; set; }

    /// <summary>Returns the player's place by score, for modes in which each player fights alone.</summary>
    public static int PlaceOf(LocalPlayer player, List<pb_battle_player_result> players) =>
        GameLogicRanking.Ranked(players, static result => result.map_score).FindIndex(result => result.player_id == player.Id) + 1;

    /// <summary>Returns the place of the player's camp, given the camps from the first place to the last.</summary>
    public static int PlaceOf(LocalPlayer player, List<int> camps, List<pb_battle_player_result> players) =>
        players.FirstOrDefault(result => result.player_id == player.Id) is { } own ? camps.IndexOf(own.camp) + 1 : 0;

    /// <summary>Returns the kills of all camps, separated by ampersands, those of the given camp first.</summary>
    public static string KillsOf(int own, int camps, List<pb_battle_player_result> players) => string.Join('&', Enumerable.Range(1, camps)
        .OrderByDescending(camp => camp == own).Select(camp => players.Where(player => player.camp == camp).Sum(static player => player.k)));
}
