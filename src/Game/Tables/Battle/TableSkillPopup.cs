using ClientDataBase;

namespace DravGame;

/// <summary>Templates of the numbers that float up from a character after damage, healing and experience.</summary>
[Table("SkillPopup")]
public sealed class TableSkillPopup : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public string NormalPopup { get; set; }
    [Column(2)] public string CriticalPopup { get; set; }
    [Column(3)] public string CurePopup { get; set; } // healing
    [Column(4)] public string ExpPopup { get; set; } // read from row 3 alone
    [Column(5)] public string VitalCurePopup { get; set; } // critical healing
}

public sealed class TableSkillPopupScriptable : TableLoader<TableSkillPopupScriptable, int, TableSkillPopup>;

public sealed class DictionaryTableSkillPopup : SerializableDictionary<int, TableSkillPopup>;
