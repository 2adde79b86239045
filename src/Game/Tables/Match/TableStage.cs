/*
 * Holds the settings of one stage, keyed by ID. The rows of TableStageStep point here through
 * their StageID, so renumbering a stage means changing its steps as well.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>A story stage. The client does not use this table.</summary>
[Table("Stage")]
public sealed class TableStage : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2)] public string BackgroundMusic { get; set; }
    [Column(3)] public int Stop { get; set; }
    [Column(4)] public int Next { get; set; }
    [Column(5)] public int ConditionType { get; set; }
}

public sealed class TableStageScriptable : TableLoader<TableStageScriptable, int, TableStage>;

public sealed class DictionaryTableStage : SerializableDictionary<int, TableStage>;
