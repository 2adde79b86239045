/*
 * Describes one lesson per row: its key, map, reward and unlock level, then the line-up of the
 * match as pairs of a hero and a camp. MapType is the key, so one number space serves both mode
 * lessons and hero lessons. The line-up is flat columns, not an array, so code that fills the
 * match has to address each place by its own property.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Lessons: offline matches that teach a mode or a hero.</summary>
[Table("MapTeaching", Key = nameof(MapType))]
public sealed class TableMapTeaching : TableClassBase
{
    /// <summary>
    /// Hero 12 would have the key 10012; a mode number must stay below the hero range, or the two
    /// lessons would share a key.
    /// </summary>
    [Column(0)] public int MapType { get; set; } // the mode, or 10000 plus the hero
    [Column(1)] public int MapID { get; set; }
    [Column(2)] public int RewardID { get; set; } // reward group
    [Column(3)] public int Level { get; set; } // player level that unlocks the lesson; -1 for never
    [Column(4)] public int CharacterID_Main { get; set; }
    [Column(5)] public int Camp_Main { get; set; }
    /// <summary>
    /// Place n is read from columns 2n + 4 and 2n + 5, so place 1 uses 6 and 7, and place 10 uses
    /// 24 and 25.
    /// </summary>
    [Column(6)] public int CharacterID_1 { get; set; } // 0 leaves the place empty
    [Column(7)] public int Camp_1 { get; set; }
    [Column(8)] public int CharacterID_2 { get; set; }
    [Column(9)] public int Camp_2 { get; set; }
    [Column(10)] public int CharacterID_3 { get; set; }
    [Column(11)] public int Camp_3 { get; set; }
    [Column(12)] public int CharacterID_4 { get; set; }
    [Column(13)] public int Camp_4 { get; set; }
    [Column(14)] public int CharacterID_5 { get; set; }
    [Column(15)] public int Camp_5 { get; set; }
    [Column(16)] public int CharacterID_6 { get; set; }
    [Column(17)] public int Camp_6 { get; set; }
    [Column(18)] public int CharacterID_7 { get; set; }
    [Column(19)] public int Camp_7 { get; set; }
    [Column(20)] public int CharacterID_8 { get; set; }
    [Column(21)] public int Camp_8 { get; set; }
    [Column(22)] public int CharacterID_9 { get; set; }
    [Column(23)] public int Camp_9 { get; set; }
    [Column(24)] public int CharacterID_10 { get; set; }
    [Column(25)] public int Camp_10 { get; set; }
}

public sealed class TableMapTeachingScriptable : TableLoader<TableMapTeachingScriptable, int, TableMapTeaching>;

public sealed class DictionaryTableMapTeaching : SerializableDictionary<int, TableMapTeaching>;
