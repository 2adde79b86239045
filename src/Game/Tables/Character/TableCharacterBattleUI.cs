using ClientDataBase;

namespace DravGame;

/// <summary>The skills in a hero's four slots, and the levels that unlock them.</summary>
[Table("CharacterBattleUI")]
public sealed class TableCharacterBattleUI : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1), Refers(typeof(TableCharacter))] public int ID { get; set; } // row of Character
    [Column(7), Refers(typeof(TableSkill))] public int SkillID0 { get; set; } // slot 1, the main weapon; 0 leaves a slot empty
    [Column(8), Refers(typeof(TableSkill))] public int SkillID1 { get; set; }
    [Column(9), Refers(typeof(TableSkill))] public int SkillID2 { get; set; }
    [Column(10), Refers(typeof(TableSkill))] public int SkillID3 { get; set; } // slot 4, the ultimate
    [Column(11), Refers(typeof(TableSkill))] public int DeadSkillID { get; set; } // triggered when the character is about to die
    [Column(12)] public int SkillLimitLevel1 { get; set; } // level that unlocks SkillID1
    [Column(13)] public int SkillLimitLevel2 { get; set; }
    [Column(14)] public int SkillLimitLevel3 { get; set; }
    [Column(15)] public int BulletHudSlot { get; set; } // slot whose ammunition bar is shown, 0 for none

    /// <summary>Returns the skill of a weapon stick, whose index is 0 to 3; 0 for any other index.</summary>
    public int GetSkillID(int index) => index switch
    {
        0 => SkillID0,
        1 => SkillID1,
        2 => SkillID2,
        3 => SkillID3,
        _ => 0,
    };
}

public sealed class TableCharacterBattleUIScriptable : TableLoader<TableCharacterBattleUIScriptable, int, TableCharacterBattleUI>;

public sealed class DictionaryTableCharacterBattleUI : SerializableDictionary<int, TableCharacterBattleUI>;
