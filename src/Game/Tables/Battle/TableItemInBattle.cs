using ClientDataBase;

namespace DravGame;

/// <summary>Items that lie on the map or in a character's bag during a match.</summary>
[Table("ItemInBattle")]
public sealed class TableItemInBattle : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int ID { get; set; }
    [Column(2)] public VFixedPoint[] PlayMode { get; set; }
    [Column(3)] public VFixedPoint ModelScale { get; set; }
    [Column(4)] public int ItemType { get; set; } // an eItemType
    [Column(5)] public int SubType { get; set; } // talent stone: level of its talent; rune stones replace only those of their sub-type
    [Column(6)] public VFixedPoint ScriptArg0 { get; set; }
    [Column(7)] public VFixedPoint Time { get; set; } // seconds on the map
    [Column(8)] public VFixedPoint BlinkTime { get; set; } // seconds of blinking before it disappears
    [Column(9)] public VFixedPoint CaptureTime { get; set; } // seconds that taking it needs
    [Column(10)] public VFixedPoint AdsorbRadius { get; set; } // a character this near starts to absorb it
    [Column(11)] public VFixedPoint TriggerRadius { get; set; }
    [Column(13), Refers(eStringTypeEnum.BattleItem)] public int ItemNameID { get; set; } // text of kind BattleItem
    [Column(15), Refers(eStringTypeEnum.BattleItem)] public int ItemDescriptionID { get; set; } // text of kind BattleItem
    [Column(16), Refers(TableAsset.Picture)] public string Icon { get; set; }
    [Column(17), Refers(TableAsset.Template)] public string ModelTemplate { get; set; } // template of its model on the map
    [Column(18), Refers(typeof(TableCMTControl))] public int ExistCmt { get; set; } // cue while it lies there, below 1 for none
    [Column(19), Refers(typeof(TableCMTControl))] public int DropCmt { get; set; } // cue when a character drops it, below 1 for none
    [Column(20)] public bool CanStack { get; set; } // merges into a bag item of the same id
    [Column(21)] public VFixedPoint Score { get; set; } // experience for whoever receives it
    [Column(22), Refers(typeof(TableSkillBuff))] public int[] BuffIDs { get; set; } // whoever has the item has one of them, drawn by chance
    [Column(24), Refers(typeof(TableSkill))] public int SkillID { get; set; } // skill that a use triggers when there is no buff
    [Column(25)] public VFixedPoint Times { get; set; } // uses, -1 for unlimited
    [Column(26)] public int DisappearTime { get; set; } // seconds on the map once dropped out of a bag
    [Column(27)] public VFixedPoint ItemCD { get; set; } // seconds between two uses
    [Column(28)] public int Color { get; set; } // of a rune stone, 1 to 6; a bag equips one of each colour
    [Column(29)] public int Level { get; set; } // of a rune stone
    [Column(30), Refers(typeof(TableSkillBuff))] public int RuneBuffIDs { get; set; } // buff while the rune stone is equipped
    [Column(31)] public float PositionX { get; set; } // offset of the model
    [Column(32)] public float PositionY { get; set; }
    [Column(33)] public float PositionZ { get; set; }
    [Column(34)] public float RotationX { get; set; } // degrees
    [Column(35)] public float RotationY { get; set; }
    [Column(36)] public float RotationZ { get; set; }
    [Column(37)] public float ScaleX { get; set; }
    [Column(38)] public float ScaleY { get; set; }
    [Column(39)] public float ScaleZ { get; set; }
    [Column(40)] public bool CanExtraDrop { get; set; }

    public eItemType Type => (eItemType)ItemType;
    public int TotalUseTimes => (int)Times.ToInt;

    /// <summary>True for items that fly to a character who comes near.</summary>
    public bool IsAbsorbed => AdsorbRadius > TriggerRadius;

    /// <summary>True for items that go into the bag; all others act at once.</summary>
    public bool IsPickable => Type is eItemType.TalentStone or eItemType.Equip or eItemType.Props;

    public bool IsHPBag => Type == eItemType.HpBag;
    public bool IsScoreBall => Type == eItemType.ScoreBall;
    public bool IsExplosiveScoreBall => Type == eItemType.ScoreBall_DieDrop;
    public bool IsRune => Type == eItemType.Rune;
    public bool IsRuneStone => Type == eItemType.Equip;
}

public sealed class TableItemInBattleScriptable : TableLoader<TableItemInBattleScriptable, int, TableItemInBattle>;

public sealed class DictionaryTableItemInBattle : SerializableDictionary<int, TableItemInBattle>;
