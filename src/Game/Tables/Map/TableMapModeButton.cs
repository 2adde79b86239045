using ClientDataBase;

namespace DravGame;

/// <summary>Buttons of the panel with the rules for new players. Rows 0 to 2 are groups of modes, the others are modes.</summary>
[Table("MapModeButton")]
public sealed class TableMapModeButton : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int ModeLevel { get; set; }
    [Column(2)] public string ModeName { get; set; } // label; the panel finds a mode by exactly this text
    [Column(3)] public int ModeNameString { get; set; }
    [Column(4)] public string ModeAvatar { get; set; }
    [Column(5)] public int[] SecondaryMode { get; set; } // the modes of a node
    [Column(6)] public int ModeID { get; set; }
    [Column(7)] public int V1 { get; set; }
    [Column(8)] public string Rule { get; set; } // id of the text that explains the mode
}

public sealed class TableMapModeButtonScriptable : TableLoader<TableMapModeButtonScriptable, int, TableMapModeButton>;

public sealed class DictionaryTableMapModeButton : SerializableDictionary<int, TableMapModeButton>;
