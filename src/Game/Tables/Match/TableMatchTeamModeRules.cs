/*
 * Combines a level range and an Elo range with two times for play with computer players and a gear
 * for each side. RuleID does not identify a row; ID does, so the rows of one rule can divide the
 * level and Elo ranges among themselves.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Match-making rules of the team modes. The client does not use this table.</summary>
[Table("MatchTeamModeRules")]
public sealed class TableMatchTeamModeRules : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int RuleID { get; set; }
    [Column(2)] public int LevelMin { get; set; }
    [Column(3)] public int LevelMax { get; set; }
    [Column(4)] public int EloMin { get; set; }
    [Column(5)] public int EloMax { get; set; }
    [Column(6)] public int Time_PriorPlayWithAI { get; set; }
    [Column(7)] public int Time_CanPlayWithAI { get; set; }
    [Column(8)] public int AiGear_Enemy { get; set; }
    [Column(9)] public int AiGear_Teammate { get; set; }
}

public sealed class TableMatchTeamModeRulesScriptable : TableLoader<TableMatchTeamModeRulesScriptable, int, TableMatchTeamModeRules>;

public sealed class DictionaryTableMatchTeamModeRules : SerializableDictionary<int, TableMatchTeamModeRules>;
