using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Drops what players leave behind when they die: some of their items, copies of their talent stones, and rune stones that are of use
/// to the killer. Also applies the buffs of worn rune stones.
/// </summary>
public sealed class GameLogicItemDieDrop(GameLogicItemSystem itemSystem) : GameLogicBase
{
    const int Colours = CharacterInventory.NumEquipSlots, None = -1;

    /// <summary>Reused list of items that may be dropped; cleared after each use.</summary>
    readonly List<Item> tmp = new(32);
    /// <summary>Reused list of the dead player's best rune stones; cleared after each use.</summary>
    readonly List<Item> myHighestLvStones = [];
    readonly List<TableItemInBattle> tmpList = [];
    readonly List<int> killerLowestLvColors = [];

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        BattleEvents.CharacterDie.Register(OnEventDie);
        BattleEvents.CharacterRevive.Register(OnRevive);
        BattleEvents.EquipRuneStone.Register(OnEquipRuneStone);
        BattleEvents.UnloadRuneStone.Register(OnUnloadRuneStone);
    }

    void OnEquipRuneStone(int playerIndex, Item stone, CharacterInventory inventory, bool haveLevelsRisen, Item? replaced) => Attach(stone, inventory);

    void OnUnloadRuneStone(int playerIndex, Item stone, CharacterInventory inventory)
    {
        if (itemSystem.GetCharacter(inventory) is { } wearer) Engine.BuffMgr.RemoveBuff(wearer, stone.Info.RuneBuffIDs);
    }

    /// <summary>Applies the buffs of worn rune stones again after a revival, since death has removed them.</summary>
    void OnRevive(Character player)
    {
        if (itemSystem.GetInventory(player.PlayerIndex) is not { } inventory) return;
        for (int i = CharacterInventory.equipSlotBegin; i < CharacterInventory.equipSlotEnd; i++)
        {
            if (inventory.GetItem(i) is { } stone && !Engine.BuffMgr.IsCharacterHasBuff(player, stone.Info.RuneBuffIDs)) Attach(stone, inventory);
        }
    }

    void Attach(Item stone, CharacterInventory inventory)
    {
        if (itemSystem.GetCharacter(inventory) is { } wearer) Engine.BuffMgr.AddBuff(null, wearer, stone.Info.RuneBuffIDs, 0, false);
    }

    void OnEventDie(Character dead, Character? killer, Damage? damage, Character? actor)
    {
        if (dead.Type != CharacterType.Player || itemSystem.GetInventory(dead.PlayerIndex) is not { } bag) return;
        DropItems(dead, bag);
        RandomDropTalents(dead);
        DropRuneStone(dead, killer is { Type: CharacterType.Player } && killer != dead ? itemSystem.GetInventory(killer.PlayerIndex) : null, bag);
    }

    /// <summary>Drops a random number of a dead player's items, those of the lowest levels first.</summary>
    void DropItems(Character dead, CharacterInventory bag)
    {
        int bound = GameConst.ConstKeyNumItemDropAtMost.Whole;
        if (bound <= 0) return;
        for (int i = bag.Count - 1; i >= 0; i--)
        {
            if (bag.GetItem(i) is { Info.IsRuneStone: false } item) InsertByLevel(item);
        }
        int count = Engine.RandomGenerator.Range(1, bound);
        for (int i = tmp.Count - 1; i >= 0 && count-- > 0; i--) itemSystem.DropItem(dead.PlayerIndex, bag, tmp[i]);
        tmp.Clear();
    }

    /// <summary>
    /// Inserts an item into the list of items that may be dropped, which is sorted by level, highest first. Items of equal levels keep their order, which is
    /// the same on every machine.
    /// </summary>
    void InsertByLevel(Item item)
    {
        int place = tmp.Count;
        while (place > 0 && tmp[place - 1].Info.Level < item.Info.Level) place--;
        tmp.Insert(place, item);
    }

    /// <summary>Drops copies of a dead player's talent stones. The player keeps the talents.</summary>
    void RandomDropTalents(Character dead)
    {
        int count = GameConst.ConstKeyNumUnlockedTalentDrop.Whole;
        if (count <= 0 || Engine.MapScript.GetLogicComponent<GameLogicInBattleTalents>() is not { } talents) return;
        Collect(row => row.Type == eItemType.TalentStone && talents.IsUnlocked(dead.PlayerIndex, row.SubType));
        while (tmpList.Count > count) tmpList.RemoveAt(Engine.RandomGenerator.Range(0, tmpList.Count));
        foreach (TableItemInBattle row in tmpList) Engine.ItemMgr.DropPlayerItem(Engine, dead, row);
    }

    /// <summary>Drops one of the dead player's rune stones and some new ones, which are better the higher the total level of the player's stones is.</summary>
    /// <param name="killer">Inventory of the player who made the kill; null when the victim was not killed by another player.</param>
    void DropRuneStone(Character dead, CharacterInventory? killer, CharacterInventory bag)
    {
        int worn = bag.GetTotalEquipLevel();
        DropAdditionalRune(dead, worn <= 10 ? 1 : 2, worn <= 15 ? 3 : 4);
        if (killer is null || !DropWhatTheKillerLacks(dead, killer, bag)) RandomDropHighestLvStone(dead, bag);
        int colour = killer is null ? Engine.RandomGenerator.Range(1, Colours + 1) : WeakestColourOf(killer);
        int level = Math.Clamp((worn + 9) / 5, 3, 5);
        Collect(row => row.IsRuneStone && row.Color == colour && row.Level == level);
        if (tmpList.Count > 0) Engine.ItemMgr.DropPlayerItem(Engine, dead, tmpList[Engine.RandomGenerator.Range(0, tmpList.Count)]);
    }

    /// <summary>Drops new rune stones of the given level or the next one.</summary>
    void DropAdditionalRune(Character dead, int count, int level)
    {
        Collect(row => row.IsRuneStone && (row.Level == level || row.Level == level + 1));
        for (; count > 0 && tmpList.Count > 0; count--)
            Engine.ItemMgr.DropPlayerItem(Engine, dead, tmpList[Engine.RandomGenerator.Range(0, tmpList.Count)]);
    }

    /// <summary>Drops a rune stone of the colour in which the dead player is farthest ahead of the killer. False when there is no such colour.</summary>
    bool DropWhatTheKillerLacks(Character dead, CharacterInventory killer, CharacterInventory bag)
    {
        int best = None, most = 0;
        for (int colour = 1; colour <= Colours; colour++)
        {
            int lead = HighestLevel(bag, colour) - HighestLevel(killer, colour);
            if (lead > most) (best, most) = (colour, lead);
        }
        if (best == None) return false;
        for (int i = 0; i < bag.Count; i++)
        {
            if (bag.GetItem(i) is { Info.IsRuneStone: true } stone && stone.Info.Color == best) tmp.Add(stone);
        }
        DropOneOf(tmp, dead, bag);
        return true;
    }

    void RandomDropHighestLvStone(Character dead, CharacterInventory bag)
    {
        int highest = None;
        for (int i = 0; i < bag.Count; i++)
        {
            if (bag.GetItem(i) is not { Info.IsRuneStone: true } stone || stone.Info.Level < highest) continue;
            if (stone.Info.Level > highest) myHighestLvStones.Clear();
            highest = stone.Info.Level;
            myHighestLvStones.Add(stone);
        }
        DropOneOf(myHighestLvStones, dead, bag);
    }

    void DropOneOf(List<Item> stones, Character dead, CharacterInventory bag)
    {
        if (stones.Count > 0) itemSystem.DropItem(dead.PlayerIndex, bag, stones[Engine.RandomGenerator.Range(0, stones.Count)]);
        stones.Clear();
    }

    /// <summary>Returns the colour of one of the killer's rune stones of the lowest level; 1 for a killer without stones.</summary>
    int WeakestColourOf(CharacterInventory killer)
    {
        int lowest = int.MaxValue;
        killerLowestLvColors.Clear();
        for (int i = 0; i < killer.Count; i++)
        {
            if (killer.GetItem(i) is not { Info.IsRuneStone: true } stone || stone.Info.Level > lowest) continue;
            if (stone.Info.Level < lowest) killerLowestLvColors.Clear();
            lowest = stone.Info.Level;
            killerLowestLvColors.Add(stone.Info.Color);
        }
        return killerLowestLvColors.Count == 0 ? 1 : killerLowestLvColors[Engine.RandomGenerator.Range(0, killerLowestLvColors.Count)];
    }

    static int HighestLevel(CharacterInventory bag, int colour)
    {
        int highest = 0;
        for (int i = 0; i < bag.Count; i++)
        {
            if (bag.GetItem(i) is { Info.IsRuneStone: true } stone && stone.Info.Color == colour) highest = Math.Max(highest, stone.Info.Level);
        }
        return highest;
    }

    /// <summary>Lists the rows of the item table that meet a condition, in the order of the table. The list is reused: read it before the next call.</summary>
    void Collect(Predicate<TableItemInBattle> fits)
    {
        tmpList.Clear();
        if (TableItemInBattleScriptable.Get() is not { } table) return;
        foreach (TableItemInBattle row in table.GetAllData().Values)
        {
            if (fits(row)) tmpList.Add(row);
        }
    }
}
