namespace DravGame;

/// <summary>What a player carries: slots for quick use, slots for rune stones, and the bag.</summary>
public sealed partial class CharacterInventory
{
    public const int NumShortcutSlots = 3;

    public Item? GetItem(int index) => null;
}
