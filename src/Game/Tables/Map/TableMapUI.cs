using ClientDataBase;

namespace DravGame;

/// <summary>Interface and rules that all maps of a mode share.</summary>
[Table("MapUI")]
public sealed class TableMapUI : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int ID { get; set; } // the map mode
    [Column(2)] public bool IsSmallMap { get; set; }
    [Column(3)] public bool IsSmallMap_Scale { get; set; } // a window that moves with the player
    [Column(4)] public bool IsAllyInfo { get; set; }
    [Column(5)] public bool IsRanking { get; set; }
    [Column(6)] public bool IsOBTeam { get; set; }
    [Column(7)] public bool IsCountDown { get; set; } // the clock shows the time left
    [Column(8)] public bool IsCountTime { get; set; }
    [Column(9)] public bool IsChatButton { get; set; }
    [Column(10)] public bool IsShowTopRight { get; set; }
    [Column(11)] public bool IsShowSkillSlot { get; set; }
    [Column(12)] public bool IsShowChat { get; set; }
    [Column(13)] public bool IsShowVoice { get; set; }
    [Column(14)] public bool IsShowCeremony { get; set; }
    [Column(15)] public bool IsKillInfo { get; set; }
    [Column(16)] public bool SurivivalPanel { get; set; }
    [Column(17)] public bool DayNightPanel { get; set; }
    [Column(18)] public int BirthRule { get; set; } // 2 at spawn points, 3 at the camp
    [Column(19)] public int RespawnRule { get; set; } // 1 by floor blocks, 2 at spawn points, 3 at the camp
    [Column(20)] public int RespawnTimeRule { get; set; } // 1 to 3: the column of the loot ratios that gives the wait
    [Column(21)] public bool IsHalo { get; set; } // heroes show their growth as a halo
    [Column(22)] public int ExpRule { get; set; } // number of the match's experience and ultimate-charge tables
    [Column(23)] public int[] BattleChat { get; set; } // quick lines of the chat panel
    [Column(24)] public int[] Ceremony_List { get; set; }
    [Column(25)] public int[] Ceremony_Time { get; set; } // seconds, one for each ceremony
    [Column(26), Refers(typeof(TableCharacter))] public int[] BanHeros { get; set; }
    [Column(27)] public int[] FogOfWar { get; set; } // explored ground: red, green, blue, alpha

    protected internal override string? Mistake =>
        FogOfWar.Length < 4 ? "FogOfWar needs four numbers, red;green;blue;alpha; the ground has its usual colour" : null;
}

public sealed class TableMapUIScriptable : TableLoader<TableMapUIScriptable, int, TableMapUI>;

public sealed class DictionaryTableMapUI : SerializableDictionary<int, TableMapUI>;
