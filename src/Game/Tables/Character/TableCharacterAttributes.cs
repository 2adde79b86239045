using ClientDataBase;

namespace DravGame;

/// <summary>Rounding and limits of the attributes of characters and skills, and the members of attribute groups.</summary>
[Table("CharacterAttributes")]
public sealed class TableCharacterAttributes : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public string Name { get; set; } // name of the attribute or group; the letter case counts
    [Column(2)] public bool IsINT { get; set; } // values are rounded to whole numbers before they are limited
    [Column(3)] public VFixedPoint MinValue { get; set; }
    [Column(4)] public VFixedPoint MaxValue { get; set; }
    [Column(5)] public string Attribute1 { get; set; } // first member of a group; a buff on the group changes its members
    [Column(6)] public string Attribute2 { get; set; }
    [Column(7)] public string Attribute3 { get; set; }
    [Column(8)] public int TipsID { get; set; } // text of the tip in the rune-stone comparison
    [Column(10)] public bool IsPercentAttribute { get; set; }
}

public sealed class TableCharacterAttributesScriptable : TableLoader<TableCharacterAttributesScriptable, int, TableCharacterAttributes>;

public sealed class DictionaryTableCharacterAttributes : SerializableDictionary<int, TableCharacterAttributes>;
