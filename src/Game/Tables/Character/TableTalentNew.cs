using ClientDataBase;

namespace DravGame;

/// <summary>Talents that a hero unlocks by level. A talent sheet has one of each group.</summary>
[Table("TalentNew")]
public sealed class TableTalentNew : TableClassBase
{
    [Column(0)] public int ID { get; set; } // hero x 100 + 1 to 12
    [Column(1), Refers(typeof(TableCharacter))] public int BelongCharacter { get; set; }
    [Column(2)] public int CharacterLevel { get; set; } // hero level that unlocks the talent
    [Column(3)] public int TalentGroupID { get; set; } // 1 to 4, the place on a sheet
    [Column(4)] public int TalentID { get; set; } // place in the group; talent 1 is chosen by default
    [Column(8)] public int TalenNameInfo { get; set; }
    [Column(9)] public int TalentInfo { get; set; }
    [Column(10), Refers(typeof(TableSkillBuff))] public int BuffID { get; set; } // buff that the hero carries in a match
    [Column(11), Refers(TableAsset.Picture)] public string TalentIcon { get; set; }
}

public sealed class TableTalentNewScriptable : TableLoader<TableTalentNewScriptable, int, TableTalentNew>;

public sealed class DictionaryTableTalentNew : SerializableDictionary<int, TableTalentNew>;
