using ClientDataBase;

namespace DravGame;

/// <summary>Commodities of the store.</summary>
[Table("Store", Key = nameof(CommodityID))]
public sealed class TableStore : TableClassBase
{
    [Column(0)] public int CommodityID { get; set; }
    [Column(2)] public bool Only { get; set; }
    [Column(3)] public int Event { get; set; }
    [Column(4)] public int Type { get; set; }
    [Column(5)] public int V1 { get; set; }
    [Column(6)] public int V2 { get; set; }
    [Column(7)] public int V3 { get; set; }
    [Column(8)] public int Gold { get; set; }
    [Column(9)] public int Gold_Old { get; set; }
    [Column(10)] public int Diamond { get; set; }
    [Column(11)] public int Ticket { get; set; }
    [Column(12)] public int Ticket_Old { get; set; }
    [Column(14)] public string StartTime1 { get; set; }
    [Column(15)] public string StartTime2 { get; set; }
    [Column(16)] public string EndTime1 { get; set; }
    [Column(17)] public string EndTime2 { get; set; }
    [Column(18)] public int HeroShard { get; set; }
    [Column(19)] public int SkinShard { get; set; }
    [Column(20)] public bool Recommend { get; set; }
    [Column(21)] public int GainDescription { get; set; }
    [Column(22)] public int Tag_Type { get; set; }
    [Column(23)] public int Tag_Desc { get; set; }
    [Column(24)] public string Tag_Picture { get; set; }
}

public sealed class TableStoreScriptable : TableLoader<TableStoreScriptable, int, TableStore>;

public sealed class DictionaryTableStore : SerializableDictionary<int, TableStore>;
