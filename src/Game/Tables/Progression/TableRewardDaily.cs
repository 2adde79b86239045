using ClientDataBase;

namespace DravGame;

/// <summary>Row class without a table. Daily rewards are in <see cref="TableRewardDailyReward"/>.</summary>
public sealed class TableRewardDaily : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int RewardID { get; set; }
    [Column(2)] public string Icon { get; set; }
    [Column(3)] public string Description { get; set; }
}
