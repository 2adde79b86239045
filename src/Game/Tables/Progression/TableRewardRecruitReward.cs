using ClientDataBase;

namespace DravGame;

/// <summary>Rewards for recruiting other players.</summary>
[Table("RewardRecruitReward")]
public sealed class TableRewardRecruitReward : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int RewardID { get; set; }
    [Column(2)] public int Condition { get; set; }
    [Column(3)] public int Event { get; set; }
    [Column(4)] public string Icon { get; set; }
    [Column(5)] public string Description { get; set; }
}

public sealed class TableRewardRecruitRewardScriptable : TableLoader<TableRewardRecruitRewardScriptable, int, TableRewardRecruitReward>;

public sealed class DictionaryTableRewardRecruitReward : SerializableDictionary<int, TableRewardRecruitReward>;
