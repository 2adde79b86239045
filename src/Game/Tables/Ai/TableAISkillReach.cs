using ClientDataBase;

namespace DravGame;

/// <summary>Distances at which computer players use a skill. A skill without a row is used up to its full range.</summary>
[Table("AISkillReach")]
public sealed class TableAISkillReach : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1), Refers(typeof(TableSkill))] public int ID { get; set; }
    [Column(2)] public VFixedPoint Nearest { get; set; } // least distance to the enemy
    [Column(3)] public VFixedPoint Farthest { get; set; } // greatest distance to the enemy; 0 for the full range of the skill
    [Column(4)] public bool IsEscape { get; set; } // the skill moves the hero away from an enemy
}

public sealed class TableAISkillReachScriptable : TableLoader<TableAISkillReachScriptable, int, TableAISkillReach>;

public sealed class DictionaryTableAISkillReach : SerializableDictionary<int, TableAISkillReach>;
