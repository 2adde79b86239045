using ClientDataBase;

namespace DravGame;

/// <summary>Rounding, bounds and members of one named attribute of characters or skills.</summary>
[Table("CharacterAttributes")]
public sealed class TableCharacterAttributes : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public string Name { get; set; } // of the attribute or group, matched exactly
    [Column(2)] public bool IsINT { get; set; } // values are rounded to whole numbers before they are held in the bounds
    [Column(3)] public VFixedPoint MinValue { get; set; }
    [Column(4)] public VFixedPoint MaxValue { get; set; }
    [Column(5)] public string Attribute1 { get; set; } // a buff that changes this name changes these members instead
    [Column(6)] public string Attribute2 { get; set; }
    [Column(7)] public string Attribute3 { get; set; }
    [Column(8)] public int TipsID { get; set; } // text of the tip in the rune-stone comparison
    [Column(10)] public bool IsPercentAttribute { get; set; }
}

public sealed class TableCharacterAttributesScriptable : TableLoader<TableCharacterAttributesScriptable, int, TableCharacterAttributes>;

public sealed class DictionaryTableCharacterAttributes : SerializableDictionary<int, TableCharacterAttributes>;
