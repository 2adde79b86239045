namespace DravGame;

/// <summary>The rules of bags and of the items in them.</summary>
public partial class GameLogicItemSystem : GameLogicBase
{
    public CharacterInventory? GetInventory(int playerIndex) => null;

    /// <summary>After each use of an item no other can be used for a moment.</summary>
    public CooldownGroup? GetGlobalCooldown(int playerIndex) => null;

    public void PickItem(int playerIndex, Item item) { }
    public void RemoveItemCooldown(int playerIndex) { }
    public bool UseItem(int playerIndex, int slot) => false;
    public bool SendShortcut(int playerIndex, int slot, int shortcutSlot) => false;
    public bool DropItem(int playerIndex, int slot) => false;
}
