using ClientDataBase;

namespace DravGame;

/// <summary>How often the character whom the camera follows speaks while walking. Only row 0 is used.</summary>
[Table("BattleAudio")]
public sealed class TableBattleAudio : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public VFixedPoint DelayAfterStart { get; set; } // seconds after the loading screen
    [Column(2)] public int MoveRandomMin { get; set; } // least number of seconds of walking between two sounds
    [Column(3)] public int MoveRandomMax { get; set; } // upper limit of these seconds, exclusive
    [Column(4)] public int StopSec { get; set; } // seconds of standing after which the next step speaks at once
}

public sealed class TableBattleAudioScriptable : TableLoader<TableBattleAudioScriptable, int, TableBattleAudio>;

public sealed class DictionaryTableBattleAudio : SerializableDictionary<int, TableBattleAudio>;
