/*
 * Tells listeners of the achievement events which kind of notice a rule such as GameLogicRanking
 * raises.
 */
namespace DravGame;

/// <summary>Types of notices in the battle information table.</summary>
public enum InBattleAchieveType
{
    KillBySamePlayerMultiTimes = 1,
    Revenge = 2,
    ContinusKill = 3,
    TotalKill = 4,
    FirstKill = 5,
    ShutdownKill = 6,
    TotalTreasures = 7,
    TotalKillsInOverThrow = 8,
    /// <summary>
    /// Sent with the new rank after a rise, but with the places lost after a fall: from 2 to 5
    /// sends 3.
    /// </summary>
    RankInIO = 9,
    TotalScoreInIO = 10,
    EnemyTotalTreasures = 13,
    GlobalTotalTreasures = 15,
    SurvivalWarnning = 16,
}
