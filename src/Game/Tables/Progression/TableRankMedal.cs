using ClientDataBase;

namespace DravGame;

/// <summary>The medal of a rank. The client does not use this table.</summary>
[Table("RankMedal")]
public sealed class TableRankMedal : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2)] public int Rank { get; set; }
    [Column(3)] public int Level { get; set; }
    [Column(4)] public int Star { get; set; }
    [Column(5)] public int MaxStar { get; set; }
    [Column(6)] public bool Diminish { get; set; }
    [Column(7)] public int StringID { get; set; }
    [Column(8)] public string MedalIcon { get; set; }
    [Column(10)] public string MedalSmallIcon { get; set; }
    [Column(11)] public int RewardID { get; set; }
}

public sealed class TableRankMedalScriptable : TableLoader<TableRankMedalScriptable, int, TableRankMedal>;

public sealed class DictionaryTableRankMedal : SerializableDictionary<int, TableRankMedal>;
