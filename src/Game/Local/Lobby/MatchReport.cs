using System;
using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>How a match ended for one player. Desks add to the reward.</summary>
sealed class MatchReport(LocalPlayer player, LocalMatch? match, TableMap map, List<pb_battle_player_result> players)
{
    /// <summary>Three minutes of survival.</summary>
    const int FramesForPay = 2700;

    public TableMap Map => map;
    public List<pb_battle_player_result> Players => players;

    /// <summary>The players as histories and viewers have them. Clients read the place in survival from the points.</summary>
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

    /// <summary>Camps from the first place to the last; empty where everybody plays alone.</summary>
    public IReadOnlyList<int> Camps { get; init; } = [];

    /// <summary>The player did not leave early.</summary>
    public bool IsFinished { get; init; } = true;

    /// <summary>Scores of all camps, the own one first, with ampersands between them; empty in modes without such scores.</summary>
    public string Score { get; init; } = "";

    /// <summary>From 1; of the camp where camps fight. 0 for whoever left early, or when it is not known.</summary>
    public int Place { get => IsFinished ? field : 0; init; }

    /// <summary>The length of the match for this player.</summary>
    public int Frames { get; init; }

    /// <summary>
    /// How much of the usual pay the match is worth. In survival, which can be over for a player within a minute, that grows with the time: else many
    /// short matches would bring more than good ones.
    /// </summary>
    public float Share => Mode == LevelMode.Survival && !IsWon ? Math.Min(1, (float)Frames / FramesForPay) : 1;

    public bool IsWon => Place == 1;

    public int Exp { get; set; }
    public int Gold { get; set; }

    /// <summary>The player's place. Where everybody plays alone it depends on what they have gathered.</summary>
    public static int PlaceOf(LocalPlayer player, List<pb_battle_player_result> players) =>
        players.OrderByDescending(static result => result.map_score).Select(static result => result.player_id).ToList().IndexOf(player.Id) + 1;

    /// <summary>The player's place among those who play together, by the order in which the camps ended.</summary>
    public static int PlaceOf(LocalPlayer player, List<int> camps, List<pb_battle_player_result> players) =>
        players.FirstOrDefault(result => result.player_id == player.Id) is { } own ? camps.IndexOf(own.camp) + 1 : 0;

    /// <summary>The score where kills decide: those of each camp, the given one first.</summary>
    public static string KillsOf(int own, int camps, List<pb_battle_player_result> players) => string.Join('&', Enumerable.Range(1, camps)
        .OrderByDescending(camp => camp == own).Select(camp => players.Where(player => player.camp == camp).Sum(static player => player.k)));
}
