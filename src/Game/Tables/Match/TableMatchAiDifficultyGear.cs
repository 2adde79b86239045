using ClientDataBase;

namespace DravGame;

/// <summary>Difficulty of the computer players that match-making chooses. The client does not use this table.</summary>
[Table("MatchAiDifficultyGear")]
public sealed class TableMatchAiDifficultyGear : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int AiDifficultyGear { get; set; }
    [Column(2)] public int Level { get; set; }
    [Column(3)] public int Weight { get; set; }
    [Column(4)] public int Elo { get; set; }
}

public sealed class TableMatchAiDifficultyGearScriptable : TableLoader<TableMatchAiDifficultyGearScriptable, int, TableMatchAiDifficultyGear>;

public sealed class DictionaryTableMatchAiDifficultyGear : SerializableDictionary<int, TableMatchAiDifficultyGear>;
