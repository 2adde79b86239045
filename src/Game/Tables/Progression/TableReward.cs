using ClientDataBase;

namespace DravGame;

/// <summary>Entries of reward groups. The key is the id of the group times 100 plus the number of the entry, from 0.</summary>
[Table("Reward", Key = nameof(RewardOnlyID))]
public sealed class TableReward : TableClassBase
{
    [Column(0)] public int RewardOnlyID { get; set; }
    [Column(1)] public int RewardID { get; set; }
    [Column(2)] public int SubRewardID { get; set; }
    [Column(3)] public int Event { get; set; }
    [Column(4)] public int V1 { get; set; }
    [Column(5)] public int V2 { get; set; }
    [Column(6)] public int V3 { get; set; }
}

public sealed class TableRewardScriptable : TableLoader<TableRewardScriptable, int, TableReward>;

public sealed class DictionaryTableReward : SerializableDictionary<int, TableReward>;
