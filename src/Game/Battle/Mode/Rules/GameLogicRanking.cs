using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame;

/// <summary>Ranks the players by experience. The ranking is recalculated at most once a frame, and only after a change.</summary>
public sealed class GameLogicRanking : GameLogicBase
{
    /// <summary>Ranks by player index, counted from 1. A seat without a hero counts as a player without experience.</summary>
    int[] ranking = [];

    int[] experience = [], playerOf = [];
    bool isRankDirty;

    public int[] Ranks => ranking;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        int players = engine.MaxPlayerCount;
        (ranking, experience, playerOf) = (new int[players], new int[players], new int[players]);
        for (int i = 0; i < players; i++) ranking[i] = i + 1;
        BattleEvents.InBattlePlayerAdd.Register(OnTriggerRanking);
        BattleEvents.InBattlePlayerRemove.Register(OnTriggerRanking);
        BattleEvents.CharacterExpCahnged.Register(OnTriggerRanking);
    }

    public override void OnUpdate(VFixedPoint dt) => UpdateRank();

    /// <summary>Updates the ranking once more at the end, since the last change may have come after the last update.</summary>
    public override void OnDestroy()
    {
        UpdateRank();
        base.OnDestroy();
    }

    /// <summary>Returns the rank of a player, counted from 1; -1 for an invalid player index.</summary>
    public int GetRank(int playerIndex) => (uint)playerIndex < (uint)ranking.Length ? ranking[playerIndex] : -1;

    /// <summary>Returns the index of the player with a rank; -1 for an invalid rank.</summary>
    public int GetPlayerByRank(int rank) => Array.IndexOf(ranking, rank);

    public void UpdateRank()
    {
        if (!isRankDirty) return;
        isRankDirty = false;
        int mine = Engine.MyPlayerIndex, old = GetRank(mine);
        if (!InternalUpdateRank(Engine)) return;
        BattleEvents.InBattleRankingReport.Trigger(this);
        int rank = GetRank(mine);
        if (rank < old) BattleEvents.InBattleAchievementSet.Trigger(InBattleAchieveType.RankInIO, rank, mine, null);
        else if (rank > old) BattleEvents.InBattleAchievementAdd_NotShow.Trigger(InBattleAchieveType.RankInIO, rank - old, mine);
    }

    /// <summary>
    /// Returns players by score, the highest first. Equal players keep the order that they had in the match, so that its result and the history tell the same
    /// place.
    /// </summary>
    internal static List<T> Ranked<T>(List<T> players, Func<T, int> score)
    {
        int[] scores = [.. players.Select(score)], order = [.. Enumerable.Range(0, players.Count)];
        Sort(scores, order);
        return [.. order.Select(player => players[player])];
    }

    /// <summary>Recalculates the ranking. True when any rank has changed.</summary>
    public bool InternalUpdateRank(BattleEngine engine)
    {
        for (int i = 0; i < ranking.Length; i++) (experience[i], playerOf[i]) = (engine.GetPlayerCharacter(i)?.GetIOExp() ?? 0, i);
        Sort(experience, playerOf);
        bool hasChanged = false;
        for (int place = 0; place < ranking.Length; place++)
        {
            ref int rank = ref ranking[playerOf[place]];
            hasChanged |= rank != place + 1;
            rank = place + 1;
        }
        return hasChanged;
    }

    /// <summary>Sorts scores and their players, the highest first. The method decides the order of equal players, which all clients must share.</summary>
    static void Sort(int[] scores, int[] players)
    {
        for (int i = 0; i < scores.Length - 1; i++)
        {
            for (int j = i + 1; j < scores.Length; j++)
            {
                if (scores[i] >= scores[j]) continue;
                (scores[i], scores[j]) = (scores[j], scores[i]);
                (players[i], players[j]) = (players[j], players[i]);
            }
        }
    }

    void OnTriggerRanking(Character character) => isRankDirty = true;
}
