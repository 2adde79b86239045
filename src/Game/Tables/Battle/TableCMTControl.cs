using ClientDataBase;

namespace DravGame;

/// <summary>Cues, which play effects and sounds. Skills, projectiles, buffs and items refer to them by id.</summary>
[Table("CMTControl")]
public sealed class TableCMTControl : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(4), Refers(TableAsset.Template)] public string CMT { get; set; } // template
    [Column(5)] public int LevelConfig { get; set; } // lowest render level that shows it
    [Column(7)] public int TargetJudge { get; set; } // 1 measures the range to the target, else to the owner
    [Column(8)] public VFixedPoint VisibleRange { get; set; } // from the watched character; below 0 everywhere, 0 as far as that character sees
    [Column(9)] public bool DeathDelete { get; set; } // ends with its owner
    [Column(10)] public int MaxCount { get; set; } // size of the pool
    [Column(12), Refers(typeof(TableSkin))] public int SkinID1 { get; set; } // wearers of this skin get CMT1 instead
    [Column(13), Refers(TableAsset.Template)] public string CMT1 { get; set; }
    [Column(14), Refers(typeof(TableSkin))] public int SkinID2 { get; set; }
    [Column(15), Refers(TableAsset.Template)] public string CMT2 { get; set; }
    [Column(16), Refers(typeof(TableSkin))] public int SkinID3 { get; set; }
    [Column(17), Refers(TableAsset.Template)] public string CMT3 { get; set; }
}

public sealed class TableCMTControlScriptable : TableLoader<TableCMTControlScriptable, int, TableCMTControl>;

public sealed class DictionaryTableCMTControl : SerializableDictionary<int, TableCMTControl>;
