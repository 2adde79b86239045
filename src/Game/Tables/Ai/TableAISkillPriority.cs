using ClientDataBase;

namespace DravGame;

/// <summary>Priorities of skills. The client does not use this table.</summary>
[Table("AISkillPriority")]
public sealed class TableAISkillPriority : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int ID { get; set; }
    [Column(2)] public int CharID { get; set; }
    [Column(3)] public VFixedPoint Priority { get; set; }
}

public sealed class TableAISkillPriorityScriptable : TableLoader<TableAISkillPriorityScriptable, int, TableAISkillPriority>;

public sealed class DictionaryTableAISkillPriority : SerializableDictionary<int, TableAISkillPriority>;
