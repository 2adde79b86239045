using ClientDataBase;

namespace DravGame;

/// <summary>Chat messages that the survival mode offers to players in a team, depending on the situation.</summary>
[Table("SurvivalConvenientSpeak")]
public sealed class TableSurvivalConvenientSpeak : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2)] public bool IsAutomaticSpeak { get; set; }
    [Column(3)] public int ConditionTypes { get; set; } // the situation that offers the line
    [Column(4)] public VFixedPoint ConditionValues { get; set; } // seconds or percent of health, as the situation asks
    [Column(6)] public int SpeakContentId { get; set; }
    [Column(8)] public string[] VariableType { get; set; }
    [Column(9)] public VFixedPoint IconExistTime { get; set; }
    [Column(10)] public int Priority { get; set; } // higher first
    [Column(11)] public VFixedPoint Cd { get; set; } // seconds
}

public sealed class TableSurvivalConvenientSpeakScriptable : TableLoader<TableSurvivalConvenientSpeakScriptable, int, TableSurvivalConvenientSpeak>;

public sealed class DictionaryTableSurvivalConvenientSpeak : SerializableDictionary<int, TableSurvivalConvenientSpeak>;
