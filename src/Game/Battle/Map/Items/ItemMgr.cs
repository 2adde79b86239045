using System.Collections.Generic;

namespace DravGame;

/// <summary>All items that lie on the battlefield.</summary>
public partial class ItemMgr : BattleSystemBase
{
    readonly List<Item> items = [];

    /// <summary>In the order in which they appeared.</summary>
    public List<Item> GetItemList() => items;

    public Item? GetItemByUniqueId(int uniqueId) => null;

    /// <summary>Around the dead, between these distances.</summary>
    public void DropLootWhenUnitDie(int lootId, Character dead, Character killer, VFixedPoint rangeMin, VFixedPoint rangeMax) { }
}
