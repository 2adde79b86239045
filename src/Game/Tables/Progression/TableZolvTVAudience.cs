using ClientDataBase;

namespace DravGame;

/// <summary>Audience ratios of the spectator channel. The client does not use this table.</summary>
[Table("ZolvTVAudience", Key = nameof(Rank))]
public sealed class TableZolvTVAudience : TableClassBase
{
    [Column(0)] public int Rank { get; set; }
    [Column(1)] public VFixedPoint MinRatio { get; set; }
    [Column(2)] public VFixedPoint MaxRatio { get; set; }
}

public sealed class TableZolvTVAudienceScriptable : TableLoader<TableZolvTVAudienceScriptable, int, TableZolvTVAudience>;

public sealed class DictionaryTableZolvTVAudience : SerializableDictionary<int, TableZolvTVAudience>;
