using ClientDataBase;

namespace DravGame;

/// <summary>A reward for players who top up their account. The client does not use this table.</summary>
[Table("RewardChargeReward")]
public sealed class TableRewardChargeReward : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int RewardID { get; set; }
    [Column(2)] public int Condition { get; set; }
    [Column(3)] public int Event { get; set; }
    [Column(4)] public string Icon { get; set; }
    [Column(5)] public string Description { get; set; }
}

public sealed class TableRewardChargeRewardScriptable : TableLoader<TableRewardChargeRewardScriptable, int, TableRewardChargeReward>;

public sealed class DictionaryTableRewardChargeReward : SerializableDictionary<int, TableRewardChargeReward>;
