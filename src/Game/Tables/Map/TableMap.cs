using ClientDataBase;
using Engine.Content;

namespace DravGame;

/// <summary>Maps on which matches can be played.</summary>
[Table("Map")]
public sealed class TableMap : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int ID { get; set; }
    [Column(3)] public int Type { get; set; } // a LevelMode, for the seats of a custom room; -1 hides the hint of the weapon stick
    [Column(4)] public int TypeStringID { get; set; }
    [Column(6), Refers(typeof(TableMapUI))] public int MapMode { get; set; } // key of the MapUI row
    [Column(7), Within(1, 1000)] public int MaxPlayerPerCamp { get; set; }
    [Column(8), Within(1, 1000)] public int CampCount { get; set; }
    [Column(9)] public string MapScript { get; set; } // the class that runs the mode's rules
    [Column(10)] public int KillCount { get; set; } // kills that win the match
    [Column(11)] public int OccupyScore { get; set; }
    [Column(12)] public int EndTime { get; set; } // seconds
    [Column(13), Within(0, 1000)] public int MonsterNum { get; set; } // monsters kept alive in the growth mode
    [Column(14), Within(0, 10000)] public int EnergyBallNum { get; set; } // energy balls kept on the ground in the growth mode
    [Column(15)] public string LogicScene { get; set; }
    [Column(16)] public string ArtScene { get; set; }
    [Column(17), Refers(eStringTypeEnum.Map)] public int Description { get; set; } // text of the map's name
    [Column(18)] public int StartHint { get; set; }
    [Column(19)] public string AIString { get; set; } // both the class and the behaviour tree of computer heroes
    [Column(20)] public bool isOpen { get; set; } // the map can be chosen for custom rooms
    [Column(21)] public int RandomWeight { get; set; }
    [Column(22)] public string BGM { get; set; } // music; empty for the common battle music
    [Column(23)] public int CountDownEffStart { get; set; } // number of last seconds that are counted aloud
    [Column(24)] public string bgimg { get; set; }
    [Column(25)] public string smallbgimg { get; set; }
    [Column(26)] public string icon1 { get; set; }
    [Column(27)] public string icon2 { get; set; }
    [Column(28)] public string icon3 { get; set; }
    [Column(29)] public int titilehint1 { get; set; }
    [Column(30)] public int titilehint2 { get; set; }
    [Column(31)] public int titilehint3 { get; set; }
    [Column(32)] public int playhint1 { get; set; }
    [Column(33)] public int playhint2 { get; set; }
    [Column(34)] public int playhint3 { get; set; }
    [Column(35)] public string sceneSound { get; set; }
    [Column(36)] public bool ExposeOpen { get; set; } // a cast exposes its caster
    [Column(37)] public bool RemoveTransparentOpen { get; set; } // a cast ends its caster's transparency
    [Column(38)] public bool ForceVisibleOpen { get; set; } // a cast makes its caster visible for a moment
    [Column(39)] public VFixedPoint InvisibleDeltaHeight { get; set; } // a target this much higher is not seen; 0 switches it off
    [Column(40), Refers(eStringTypeEnum.Map)] public int[] ModeTeachID { get; set; } // texts of the mode's introduction
    [Column(41)] public bool PreloadCharacter { get; set; }
    [Column(42)] public bool PreloadSkill { get; set; }
    [Column(43)] public bool PreloadItem { get; set; }
    [Column(44)] public bool PreloadMap { get; set; }
    [Column(45)] public bool Preloadceremony { get; set; }
    [Column(46), Refers(typeof(TableSkillBuff))] public int SneakBuffID { get; set; } // 0 switches sneak attacks off
    [Column(47)] public int ItemModeID { get; set; }

    protected internal override string? Mistake => MaxPlayerPerCamp * CampCount > BattleSetupInfo.MostPlayers
        ? $"{CampCount} camps of {MaxPlayerPerCamp} are more than the {BattleSetupInfo.MostPlayers} players that a match can have" : null;
}

public sealed class TableMapScriptable : TableLoader<TableMapScriptable, int, TableMap>;

public sealed class DictionaryTableMap : SerializableDictionary<int, TableMap>;
