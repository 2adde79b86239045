using ClientDataBase;

namespace DravGame;

/// <summary>Tasks that the server can give to players.</summary>
[Table("Quest")]
public sealed class TableQuest : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int Type { get; set; }
    [Column(2)] public int ID { get; set; }
    [Column(3), Refers(eStringTypeEnum.Quest)] public int DisplayName { get; set; }
    [Column(5), Refers(eStringTypeEnum.Quest)] public int Description { get; set; }
    [Column(7)] public int Event { get; set; }
    [Column(8)] public int Count { get; set; }
    [Column(9)] public int V1 { get; set; }
    [Column(10)] public int V2 { get; set; }
    [Column(11)] public int V3 { get; set; }
    [Column(12)] public int Weight { get; set; }
    [Column(13)] public int Reward { get; set; } // reward group
    [Column(14)] public int Character { get; set; }
    [Column(15)] public int CreateTime { get; set; }
    [Column(16)] public int GoTo { get; set; } // where the task's button leads
    [Column(17)] public int Top { get; set; } // order in the list
    [Column(18)] public int SheetType { get; set; } // tab of the list
    [Column(19)] public bool RewardIf { get; set; }
}

public sealed class TableQuestScriptable : TableLoader<TableQuestScriptable, int, TableQuest>;

public sealed class DictionaryTableQuest : SerializableDictionary<int, TableQuest>;
