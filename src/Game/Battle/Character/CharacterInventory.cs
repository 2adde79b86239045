namespace DravGame;

/// <summary>What a player carries: slots for quick use, slots for rune stones, and the bag.</summary>
public sealed partial class CharacterInventory
{
    public const int NumShortcutSlots = 3;

    /// <summary>The slots for rune stones lie between those for quick use and the bag.</summary>
    const int FirstStone = 3, LastStone = 8;

    /// <summary>Slots and what is in the bag.</summary>
    public int Count => 0;

    public Item? GetItem(int index) => null;

    /// <summary>Of all rune stones together.</summary>
    public int GetTotalEquipLevel()
    {
        int sum = 0;
        for (int i = FirstStone; i <= LastStone; i++) sum += GetItem(i)?.Info.Level ?? 0;
        return sum;
    }
}
