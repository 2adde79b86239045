/*
 * Holds the look of a character at a growth level and the two buffs to choose from, one row per
 * id. The column numbers tie each property to a cell, and the loader gives access to the rows by
 * an int key.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Halo and size of a character at each growth level.</summary>
[Table("IOCharGrowth")]
public sealed class TableIOCharGrowth : TableClassBase
{
    [Column(0)] public string CharName { get; set; }
    /// <summary>
    /// Character 12 at level 3 gives 12003, so a level of 1000 or more would run into the ids of
    /// the next character.
    /// </summary>
    [Column(1)] public int ID { get; set; } // character times 1000 plus level
    /// <summary>
    /// TableReferences reports an id without a character row, but skips values below 1 as empty.
    /// </summary>
    [Column(2), Refers(typeof(TableCharacter))] public int CharID { get; set; }
    [Column(3)] public int Level { get; set; }
    [Column(4)] public string HaloResource { get; set; }
    [Column(5)] public int HaloColor { get; set; } // 0 to 4
    [Column(6)] public VFixedPoint HaloScale { get; set; }
    [Column(7)] public VFixedPoint ModelSize { get; set; } // scale of the model; only for monsters
    [Column(8)] public bool KeyChoice { get; set; }
    [Column(9)] public int ChoiceBuff1 { get; set; }
    [Column(10)] public int ChoiceBuff2 { get; set; }
    [Column(11)] public int ChoiceBuffInfo1 { get; set; }
    [Column(12)] public int ChoiceBuffInfo2 { get; set; }
    [Column(13)] public string ChoiceBuffIcon1 { get; set; }
    [Column(14)] public string ChoiceBuffIcon2 { get; set; }
}

public sealed class TableIOCharGrowthScriptable : TableLoader<TableIOCharGrowthScriptable, int, TableIOCharGrowth>;

public sealed class DictionaryTableIOCharGrowth : SerializableDictionary<int, TableIOCharGrowth>;
