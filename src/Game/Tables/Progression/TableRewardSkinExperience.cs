using ClientDataBase;

namespace DravGame;

/// <summary>Rewards that lend the player a skin for a time. The client does not use this table.</summary>
[Table("RewardSkinExperience")]
public sealed class TableRewardSkinExperience : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int SkinID { get; set; }
    [Column(2)] public int Duration { get; set; }
    [Column(3)] public int UseReward { get; set; }
}

public sealed class TableRewardSkinExperienceScriptable : TableLoader<TableRewardSkinExperienceScriptable, int, TableRewardSkinExperience>;

public sealed class DictionaryTableRewardSkinExperience : SerializableDictionary<int, TableRewardSkinExperience>;
