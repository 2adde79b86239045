using ClientDataBase;

namespace DravGame;

/// <summary>Talents with levels, which multiply attributes of a hero or of one of the hero's skills.</summary>
[Table("Talent")]
public sealed class TableTalent : TableClassBase
{
    [Column(0)] public int TalentID { get; set; }
    [Column(1)] public int Level { get; set; }
    [Column(2)] public int MaxLevel { get; set; }
    [Column(3)] public int ID { get; set; } // hero x 1000 + place x 10 + choice
    [Column(4)] public int BelongCharacter { get; set; }
    [Column(6)] public int SlotID { get; set; } // slot of the skill that changes, 0 for the hero itself
    [Column(9)] public string Attribute1 { get; set; } // empty for no change
    [Column(10)] public VFixedPoint Ratio1 { get; set; }
    [Column(11)] public string Attribute2 { get; set; }
    [Column(12)] public VFixedPoint Ratio2 { get; set; }
    [Column(13)] public string Attribute3 { get; set; }
    [Column(14)] public VFixedPoint Ratio3 { get; set; }
    [Column(15)] public string Attribute4 { get; set; }
    [Column(16)] public VFixedPoint Ratio4 { get; set; }
}

public sealed class TableTalentScriptable : TableLoader<TableTalentScriptable, int, TableTalent>;

public sealed class DictionaryTableTalent : SerializableDictionary<int, TableTalent>;
