/*
 * Stores the steps of all stages in one flat table. A step is keyed by its own ID and names its
 * stage in StageID, so finding the steps of a stage takes a search by StageID, not a lookup by
 * key.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>A step of a story stage. The client does not use this table.</summary>
[Table("StageStep")]
public sealed class TableStageStep : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    /// <summary>
    /// The reference is declared against TableStage, so the value is meant to be the ID of a stage
    /// row.
    /// </summary>
    [Column(1), Refers(typeof(TableStage))] public int StageID { get; set; }
    [Column(2)] public int StepID { get; set; }
    [Column(3)] public int CharacterID { get; set; }
    [Column(4)] public int CharacterBehaviorID { get; set; }
    [Column(5)] public int Black { get; set; }
    [Column(6)] public int NameID { get; set; }
    [Column(7)] public int ContentID { get; set; }
    [Column(9)] public int Action { get; set; }
    [Column(10)] public string Music { get; set; }
    [Column(11)] public string SpecialEffect { get; set; }
    [Column(12)] public string ScriptID { get; set; }
}

public sealed class TableStageStepScriptable : TableLoader<TableStageStepScriptable, int, TableStageStep>;

public sealed class DictionaryTableStageStep : SerializableDictionary<int, TableStageStep>;
