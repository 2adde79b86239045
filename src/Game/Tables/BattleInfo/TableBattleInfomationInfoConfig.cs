using ClientDataBase;

namespace DravGame;

/// <summary>How long, to whom and with which sound a notice is shown during a match.</summary>
[Table("BattleInfomationInfoConfig")]
public sealed class TableBattleInfomationInfoConfig : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2), Refers(TableAsset.Picture)] public string IconName_TeamMate { get; set; }
    [Column(3), Refers(TableAsset.Picture)] public string IconName_Enemy { get; set; }
    [Column(4), Refers(TableAsset.Picture)] public string IconName_Neutral { get; set; }
    [Column(5)] public float DefTime { get; set; } // seconds on screen
    [Column(6)] public float MinTime { get; set; } // seconds before the next notice may replace it
    [Column(7)] public int Priority { get; set; } // higher first
    [Column(8), Refers(eStringTypeEnum.Event)] public int StringID1 { get; set; }
    [Column(9)] public string SoundCMT { get; set; }
    [Column(10)] public int EffectRec { get; set; } // who sees it: 1 all, 2 the sender's camp, 3 the sender
    [Column(11)] public int EffectSound { get; set; } // who hears it: 1 all, 2 the sender's camp, 3 the sender
    [Column(12)] public bool RepeatTrigger { get; set; } // the notice may be shown more than once in a match
    [Column(13)] public bool IsNeutral { get; set; }
    [Column(14)] public bool IsSingleIcon { get; set; } // the sender's avatar alone
    [Column(15)] public int DelayTime { get; set; } // seconds before it may be shown
    [Column(16)] public bool IsMutex { get; set; } // replaces a waiting notice of its kind
}

public sealed class TableBattleInfomationInfoConfigScriptable : TableLoader<TableBattleInfomationInfoConfigScriptable, int, TableBattleInfomationInfoConfig>;

public sealed class DictionaryTableBattleInfomationInfoConfig : SerializableDictionary<int, TableBattleInfomationInfoConfig>;
