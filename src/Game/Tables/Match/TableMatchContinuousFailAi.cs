/*
 * Pairs ranges of consecutive losses, rank and level with one gear for enemies and another for
 * teammates. The key is ID, not MatchTypeId, so several rows can describe the same match type with
 * different ranges.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Difficulty of computer players for players on a losing streak. The client does not use this table.</summary>
[Table("MatchContinuousFailAi")]
public sealed class TableMatchContinuousFailAi : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int MatchTypeId { get; set; }
    [Column(2)] public int ContinuousFailMin { get; set; }
    [Column(3)] public int ContinuousFailMax { get; set; }
    [Column(4)] public int RankMin { get; set; }
    [Column(5)] public int RankMax { get; set; }
    [Column(6)] public int LevelMin { get; set; }
    [Column(7)] public int LevelMax { get; set; }
    /// <summary>
    /// Column 8 has no property; the gears are read from 9 and 10, directly after the gap.
    /// </summary>
    [Column(9)] public int AiGear_Enemy { get; set; }
    [Column(10)] public int AiGear_Teammate { get; set; }
}

public sealed class TableMatchContinuousFailAiScriptable : TableLoader<TableMatchContinuousFailAiScriptable, int, TableMatchContinuousFailAi>;

public sealed class DictionaryTableMatchContinuousFailAi : SerializableDictionary<int, TableMatchContinuousFailAi>;
