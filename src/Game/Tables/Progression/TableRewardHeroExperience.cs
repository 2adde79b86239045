using ClientDataBase;

namespace DravGame;

/// <summary>Rewards that lend the player a hero for a time. The client does not use this table.</summary>
[Table("RewardHeroExperience")]
public sealed class TableRewardHeroExperience : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int CharacterID { get; set; }
    [Column(2)] public int Duration { get; set; }
    [Column(3)] public int UseReward { get; set; }
}

public sealed class TableRewardHeroExperienceScriptable : TableLoader<TableRewardHeroExperienceScriptable, int, TableRewardHeroExperience>;

public sealed class DictionaryTableRewardHeroExperience : SerializableDictionary<int, TableRewardHeroExperience>;
