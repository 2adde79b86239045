using ClientDataBase;

namespace DravGame;

/// <summary>Weighted entries for a random draw of rewards. The client does not use this table.</summary>
[Table("RewardFlop", Key = nameof(FlopOnlyID))]
public sealed class TableRewardFlop : TableClassBase
{
    [Column(0)] public int FlopOnlyID { get; set; }
    [Column(1)] public int FlopID { get; set; }
    [Column(2)] public int SubFlopID { get; set; }
    [Column(3)] public bool Only { get; set; }
    [Column(4)] public int RewardOnlyID { get; set; } // the reward entry given
    [Column(5)] public int Weight { get; set; }
}

public sealed class TableRewardFlopScriptable : TableLoader<TableRewardFlopScriptable, int, TableRewardFlop>;

public sealed class DictionaryTableRewardFlop : SerializableDictionary<int, TableRewardFlop>;
