using ClientDataBase;

namespace DravGame;

/// <summary>Experience and attributes of a hero at each growth level. The map's ExpRule selects one of four tables of this form.</summary>
[Table("IOExp")]
public sealed class TableIOExp : TableClassBase
{
    [Column(1)] public int ID { get; set; } // character times 1000 plus level
    [Column(2), Refers(typeof(TableCharacter))] public int CharID { get; set; }
    [Column(3)] public int Level { get; set; }
    [Column(4)] public int LevelupExp { get; set; } // experience from this level to the next
    [Column(5)] public int SumExp { get; set; } // total experience at which the level begins
    [Column(6)] public int ExpDrop { get; set; } // experience for killing this character
    [Column(7)] public VFixedPoint VIT { get; set; }
    [Column(8)] public VFixedPoint AD { get; set; }
    [Column(9)] public VFixedPoint AP { get; set; }
    [Column(10)] public VFixedPoint SPD_Mod { get; set; }
    [Column(12)] public bool KeyChoice { get; set; } // the level offers a choice of two buffs
    [Column(13)] public int ChoiceBuff1 { get; set; }
    [Column(14)] public int ChoiceBuff2 { get; set; }
    [Column(15)] public int ChoiceBuffInfo1 { get; set; }
    [Column(16)] public int ChoiceBuffInfo2 { get; set; }
    [Column(17)] public string ChoiceBuffIcon1 { get; set; }
    [Column(18)] public string ChoiceBuffIcon2 { get; set; }

    /// <summary>Returns the total experience at which the level begins, for a character with this experience coefficient.</summary>
    public int GetSumExp(VFixedPoint coef) => (int)(coef * SumExp).ToInt;

    public int GetLevelUpExp(VFixedPoint coef) => (int)(coef * LevelupExp).ToInt;
}

public class TableIOExpScriptable : TableLoader<TableIOExpScriptable, int, TableIOExp>;

[Table("IOExp1")] public sealed class TableIOExp1Scriptable : TableIOExpScriptable;
[Table("IOExp2")] public sealed class TableIOExp2Scriptable : TableIOExpScriptable;
[Table("IOExp3")] public sealed class TableIOExp3Scriptable : TableIOExpScriptable;

public sealed class DictionaryTableIOExp : SerializableDictionary<int, TableIOExp>;
