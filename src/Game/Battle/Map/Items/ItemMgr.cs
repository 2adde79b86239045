namespace DravGame;

/// <summary>All items that lie on the battlefield.</summary>
public partial class ItemMgr : BattleSystemBase
{
    public Item? GetItemByUniqueId(int uniqueId) => null;
}
