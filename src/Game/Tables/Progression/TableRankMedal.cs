using ClientDataBase;

namespace DravGame;

/// <summary>
/// A rank in ranked matches: a badge with a number of stars. The ids follow one another, since a victory leads from each rank to the next one.
/// </summary>
[Table("RankMedal")]
public sealed class TableRankMedal : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2)] public int Rank { get; set; }
    [Column(3)] public int Level { get; set; }
    [Column(4)] public int Star { get; set; }
    [Column(5)] public int MaxStar { get; set; }
    [Column(6)] public bool Diminish { get; set; } // a defeat leads back to the rank before
    [Column(7), Refers(eStringTypeEnum.RankMedal)] public int StringID { get; set; }
    [Column(8), Refers(TableAsset.Picture)] public string MedalIcon { get; set; }
    [Column(10)] public string MedalSmallIcon { get; set; }
    [Column(11)] public int RewardID { get; set; }
}

public sealed class TableRankMedalScriptable : TableLoader<TableRankMedalScriptable, int, TableRankMedal>;

public sealed class DictionaryTableRankMedal : SerializableDictionary<int, TableRankMedal>;
