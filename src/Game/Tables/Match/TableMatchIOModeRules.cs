/*
 * Gives each growth-mode rule row a player number, a time range and two computer-player gears.
 * Rows are keyed by ID, while RuleID is an ordinary column, so several rows can carry the same
 * RuleID and differ in their times.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Match-making rules of the growth mode. The client does not use this table.</summary>
[Table("MatchIOModeRules")]
public sealed class TableMatchIOModeRules : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int RuleID { get; set; }
    [Column(2)] public int NeedPlayerNum { get; set; }
    [Column(3)] public int TimeMin { get; set; }
    [Column(4)] public int TimeMax { get; set; }
    [Column(5)] public int AiGear_Enemy { get; set; }
    [Column(6)] public int AiGear_Teammate { get; set; }
}

public sealed class TableMatchIOModeRulesScriptable : TableLoader<TableMatchIOModeRulesScriptable, int, TableMatchIOModeRules>;

public sealed class DictionaryTableMatchIOModeRules : SerializableDictionary<int, TableMatchIOModeRules>;
