using ClientDataBase;

namespace DravGame;

/// <summary>The skills that a computer player uses with a hero, and their priorities.</summary>
[Table("AISkill")]
public sealed class TableAISkill : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1), Refers(typeof(TableCharacter))] public int ID { get; set; } // the hero
    [Column(2)] public int Skill1 { get; set; } // slot of the first skill
    [Column(3)] public int Skill2 { get; set; }
    [Column(4)] public int Skill3 { get; set; }
    [Column(5)] public int SkillLimitLevel1 { get; set; } // growth level from which Skill1 is used
    [Column(6)] public int SkillLimitLevel2 { get; set; }
    [Column(7)] public int SkillLimitLevel3 { get; set; }
    [Column(8)] public int Priority0 { get; set; } // priority of slot 1; the highest is preferred, 0 is never used
    [Column(9)] public int Priority1 { get; set; }
    [Column(10)] public int Priority2 { get; set; }
    [Column(11)] public int Priority3 { get; set; }
}

public sealed class TableAISkillScriptable : TableLoader<TableAISkillScriptable, int, TableAISkill>;

public sealed class DictionaryTableAISkill : SerializableDictionary<int, TableAISkill>;
