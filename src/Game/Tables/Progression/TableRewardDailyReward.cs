using ClientDataBase;

namespace DravGame;

/// <summary>Daily rewards: the first to the seventh that a player takes, after which they begin again.</summary>
[Table("RewardDailyReward")]
public sealed class TableRewardDailyReward : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int RewardID { get; set; }
    [Column(2)] public string Icon { get; set; }
    [Column(3)] public string Description { get; set; }
}

public sealed class TableRewardDailyRewardScriptable : TableLoader<TableRewardDailyRewardScriptable, int, TableRewardDailyReward>;

public sealed class DictionaryTableRewardDailyReward : SerializableDictionary<int, TableRewardDailyReward>;
