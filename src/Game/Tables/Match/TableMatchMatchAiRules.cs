/*
 * Selects computer-player gears by three ranges: games, winning and level. Each range takes two
 * neighbouring columns, the minimum first, and the gears for enemies and teammates follow in 8 and
 * 9. Since ID is the key, one MatchTypeId can appear in many rows that split these ranges between
 * them.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Match-making rules for computer players. The client does not use this table.</summary>
[Table("MatchMatchAiRules")]
public sealed class TableMatchMatchAiRules : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int MatchTypeId { get; set; }
    [Column(2)] public int GamesMin { get; set; }
    [Column(3)] public int GamesMax { get; set; }
    [Column(4)] public int WinningMin { get; set; }
    [Column(5)] public int WinningMax { get; set; }
    [Column(6)] public int LevelMin { get; set; }
    [Column(7)] public int LevelMax { get; set; }
    [Column(8)] public int AiGear_Enemy { get; set; }
    [Column(9)] public int AiGear_Teammate { get; set; }
}

public sealed class TableMatchMatchAiRulesScriptable : TableLoader<TableMatchMatchAiRulesScriptable, int, TableMatchMatchAiRules>;

public sealed class DictionaryTableMatchMatchAiRules : SerializableDictionary<int, TableMatchMatchAiRules>;
