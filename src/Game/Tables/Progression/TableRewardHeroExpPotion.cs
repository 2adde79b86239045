using ClientDataBase;

namespace DravGame;

/// <summary>Potions that give a hero experience. The client does not use this table.</summary>
[Table("RewardHeroExpPotion")]
public sealed class TableRewardHeroExpPotion : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int Amount { get; set; }
}

public sealed class TableRewardHeroExpPotionScriptable : TableLoader<TableRewardHeroExpPotionScriptable, int, TableRewardHeroExpPotion>;

public sealed class DictionaryTableRewardHeroExpPotion : SerializableDictionary<int, TableRewardHeroExpPotion>;
