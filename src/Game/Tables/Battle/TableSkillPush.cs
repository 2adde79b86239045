using ClientDataBase;

namespace DravGame;

/// <summary>How a skill pushes the characters that it hits.</summary>
[Table("SkillPush")]
public sealed class TableSkillPush : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int ID { get; set; } // row of Skill
    [Column(2)] public VFixedPoint PushSpeed { get; set; }
    [Column(3)] public VFixedPoint SlipTime { get; set; } // seconds
}

public sealed class TableSkillPushScriptable : TableLoader<TableSkillPushScriptable, int, TableSkillPush>;

public sealed class DictionaryTableSkillPush : SerializableDictionary<int, TableSkillPush>;
