using ClientDataBase;

namespace DravGame;

/// <summary>A broadcast match of the spectator channel. The client does not use this table.</summary>
[Table("ZolvTVZolvLive")]
public sealed class TableZolvTVZolvLive : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int Type { get; set; }
    [Column(2)] public int Model { get; set; }
    [Column(3)] public int Rank { get; set; }
    [Column(4)] public int Hero { get; set; }
    [Column(5)] public int Audience { get; set; }
}

public sealed class TableZolvTVZolvLiveScriptable : TableLoader<TableZolvTVZolvLiveScriptable, int, TableZolvTVZolvLive>;

public sealed class DictionaryTableZolvTVZolvLive : SerializableDictionary<int, TableZolvTVZolvLive>;
