using ClientDataBase;

namespace DravGame;

/// <summary>At what distance computer heroes use a skill. One without a row is used as far as it reaches.</summary>
[Table("AISkillReach")]
public sealed class TableAISkillReach : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1), Refers(typeof(TableSkill))] public int ID { get; set; }
    [Column(2)] public VFixedPoint Nearest { get; set; } // for enemies no nearer
    [Column(3)] public VFixedPoint Farthest { get; set; } // and no farther; 0 for as far as it reaches
    [Column(4)] public bool IsEscape { get; set; } // takes them away from an enemy
}

public sealed class TableAISkillReachScriptable : TableLoader<TableAISkillReachScriptable, int, TableAISkillReach>;

public sealed class DictionaryTableAISkillReach : SerializableDictionary<int, TableAISkillReach>;
