using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// The items of a player in one list: three shortcuts, a slot for a rune stone of each colour, and then the bag, which has no
/// gaps.
/// </summary>
public sealed class CharacterInventory
{
    public const int NumShortcutSlots = 3, NumEquipSlots = 6;
    public const int equipSlotBegin = NumShortcutSlots, equipSlotEnd = equipSlotBegin + NumEquipSlots, totalSlots = equipSlotEnd;

    const int None = -1;

    readonly List<Item?> items = new(32);

    public CharacterInventory(int playerIndex)
    {
        PlayerIndex = playerIndex;
        for (int i = 0; i < totalSlots; i++) items.Add(null);
    }

    public int PlayerIndex { get; }

    /// <summary>Number of slots in the inventory: the shortcuts and equipment slots, even when empty, and one for each item in the bag.</summary>
    public int Count => items.Count;

    public bool IsValidIndex(int index) => (uint)index < (uint)items.Count;
    public bool IsEquipSlot(int slot) => slot is >= equipSlotBegin and < equipSlotEnd;
    public Item? GetItem(int index) => IsValidIndex(index) ? items[index] : null;

    /// <summary>Returns the index of the first item with that table id, or -1.</summary>
    public int FindItem(int id)
    {
        for (int i = 0; i < items.Count; i++)
        {
            if (items[i]?.Info.ID == id) return i;
        }
        return None;
    }

    public bool HasItem(int id) => FindItem(id) != None;

    /// <summary>Returns the index of this very item in the inventory; -1 when it is not there.</summary>
    public int GetItemIndex(Item item) => items.IndexOf(item);

    /// <summary>Returns the sum of the levels of all equipped rune stones.</summary>
    public int GetTotalEquipLevel()
    {
        int sum = 0;
        for (int i = equipSlotBegin; i < equipSlotEnd; i++) sum += items[i]?.Info.Level ?? 0;
        return sum;
    }

    /// <param name="definedSlot">Colour of the rune stone, counted from 1.</param>
    public Item? GetEquipedStoneByColor(int definedSlot) => GetItem(SlotOf(definedSlot));

    public bool IsEquiped(Item? item)
    {
        if (item is not null) return item.Info.IsRuneStone && IsEquipSlot(GetItemIndex(item));
        MDebug.LogError("IsEquiped item is null");
        return false;
    }

    /// <summary>Equips an item or puts it into a shortcut if possible, else into the bag. A stackable item adds its uses to one of its kind.</summary>
    /// <returns>Index of the item in the inventory.</returns>
    public int AddItem(Item item)
    {
        if (item.Info.CanStack && FindItem(item.Info.ID) is >= 0 and int same)
        {
            if (!items[same]!.HasUnlimiedTimes) items[same]!.RemainTimes += item.RemainTimes;
            return same;
        }
        int slot = item.Info.IsRuneStone ? TryAddEquip(item) : item.Info.Type != eItemType.TalentStone ? TryAddShortcut(item) : None;
        if (slot != None) return slot;
        items.Add(item);
        return items.Count - 1;
    }

    /// <summary>Equips a rune stone if the slot of its colour is free or holds a stone of the same sort with a lower level.</summary>
    /// <returns>The slot in which the stone is now worn; -1 when it was not equipped.</returns>
    public int TryAddEquip(Item item)
    {
        if (!HasColour(item)) return None;
        int slot = SlotOf(item.Info.Color);
        if (items[slot] is not { } worn)
        {
            items[slot] = item;
            OnEquipRuneStone(item, null, true);
            return slot;
        }
        if (worn.Info.Level >= item.Info.Level || worn.Info.SubType != item.Info.SubType) return None;
        items.Add(item);
        Equip(item);
        return slot;
    }

    /// <returns>The shortcut that the item has taken, or -1 when all are taken.</returns>
    public int TryAddShortcut(Item item)
    {
        for (int i = 0; i < NumShortcutSlots; i++)
        {
            if (items[i] is not null) continue;
            items[i] = item;
            return i;
        }
        return None;
    }

    /// <summary>Equips a rune stone from the bag. The stone that was worn before takes its place in the bag.</summary>
    public bool Equip(Item? item)
    {
        if (item is null)
        {
            MDebug.LogError("Equip item is null");
            return false;
        }
        int index = GetItemIndex(item);
        if (!item.Info.IsRuneStone || !HasColour(item) || index == None || IsEquipSlot(index)) return false;
        int slot = SlotOf(item.Info.Color), before = GetTotalEquipLevel();
        Item? worn = items[slot];
        Swap(slot, index);
        if (worn is not null) OnUnloadRuneStone(worn);
        OnEquipRuneStone(item, worn, before < GetTotalEquipLevel());
        BattleEvents.EquipItem.Trigger(PlayerIndex, item, this);
        return true;
    }

    public bool RemoveItem(Item item) => RemoveItem(GetItemIndex(item));

    public bool RemoveItem(int index)
    {
        if (!IsValidIndex(index)) return false;
        Item? item = items[index];
        if (index >= totalSlots) items.RemoveAt(index);
        else items[index] = null;
        if (item is null) return true;
        if (IsEquipSlot(index)) OnUnloadRuneStone(item);
        else if (index < NumShortcutSlots) AutoSelectShortcut(index, item.Info.ID);
        BattleEvents.UnloadItem.Trigger(PlayerIndex, item, this);
        return true;
    }

    public bool Swap(int indexA, int indexB)
    {
        if (indexA == indexB || !IsValidIndex(indexA) || !IsValidIndex(indexB)) return false;
        (items[indexA], items[indexB]) = (items[indexB], items[indexA]);
        CloseGap(System.Math.Max(indexA, indexB));
        CloseGap(System.Math.Min(indexA, indexB));
        return true;
    }

    /// <summary>Fills an emptied shortcut with an item from the bag.</summary>
    public void AutoSelectShortcut(int shortcutIndex, int itemId)
    {
        if (GetBestAutoShortcutIndex(itemId) is >= 0 and int best) Swap(shortcutIndex, best);
    }

    /// <summary>Finds an item in the bag for an emptied shortcut: one with this table id, else the first usable one. Returns its index; -1 for none.</summary>
    public int GetBestAutoShortcutIndex(int itemId)
    {
        int any = None;
        for (int i = totalSlots; i < items.Count; i++)
        {
            if (items[i]!.Info.ID == itemId) return i;
            if (any == None && items[i]!.Info.Type == eItemType.Props) any = i;
        }
        return any;
    }

    public void OnEquipRuneStone(Item item, Item? originItem, bool isTotalStoneLvUp)
    {
        if (IsEquiped(item)) BattleEvents.EquipRuneStone.Trigger(PlayerIndex, item, this, isTotalStoneLvUp, originItem);
    }

    public void OnUnloadRuneStone(Item item) => BattleEvents.UnloadRuneStone.Trigger(PlayerIndex, item, this);

    void CloseGap(int index)
    {
        if (index >= totalSlots && items[index] is null) items.RemoveAt(index);
    }

    static bool HasColour(Item stone) => stone.Info.Color is >= 1 and <= NumEquipSlots;
    static int SlotOf(int colour) => equipSlotBegin + colour - 1;
}
