using System.Collections.Generic;
using DravGame.Skill;

namespace DravGame;

/// <summary>Every player has a bag. What is in it is used, worn, sorted and thrown away here.</summary>
public sealed class GameLogicItemSystem : GameLogicBase
{
    /// <summary>An item in slot 0 casts from here, the next from the slot behind it.</summary>
    const int FirstSkillSlot = 42;

    /// <summary>By player index.</summary>
    CharacterInventory[] inventories = [];
    CooldownGroup[] gcds = [];

    /// <summary>By the kind of item.</summary>
    Dictionary<int, CooldownGroup>[] shareCds = [];

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        inventories = new CharacterInventory[engine.MaxPlayerCount];
        for (int i = 0; i < inventories.Length; i++) inventories[i] = new CharacterInventory(i);
        gcds = ZolvUtils.FillArray<CooldownGroup>(engine.MaxPlayerCount);
        shareCds = ZolvUtils.FillArray<Dictionary<int, CooldownGroup>>(engine.MaxPlayerCount);
        BattleEvents.InBattleTalentsAvaliable.Register(OnTalentEquiped);
    }

    public CharacterInventory? GetInventory(int playerIndex) => IsPlayer(playerIndex) ? inventories[playerIndex] : null;

    /// <summary>After each use of an item no other can be used for a moment.</summary>
    public CooldownGroup? GetGlobalCooldown(int playerIndex) => IsPlayer(playerIndex) ? gcds[playerIndex] : null;

    /// <summary>Cool-down of all items of one kind; null before the first use.</summary>
    public CooldownGroup? GetShareCooldown(int playerIndex, int itemId) =>
        IsPlayer(playerIndex) ? shareCds[playerIndex].GetValueOrDefault(itemId) : null;

    public Character? GetCharacter(CharacterInventory inventory) => Engine.GetPlayerCharacter(inventory.PlayerIndex);

    /// <summary>A talent stone that the player has no use for yet works at once.</summary>
    public bool PickItem(int playerIndex, Item? item)
    {
        if (item is null)
        {
            MDebug.LogError("pick item argument [item] is null.");
            return false;
        }
        if (GetInventory(playerIndex) is not { } inventory) return false;
        int slot = inventory.AddItem(item);
        if (item.Info.Type == eItemType.TalentStone && !BattleUtilities.IsOwnedTalentStone(Engine, playerIndex, item)) UseItem(playerIndex, slot);
        Count(playerIndex, item.ItemId).Pick++;
        NotifyVisualEvent(playerIndex);
        return true;
    }

    /// <summary>Rune stones are worn instead.</summary>
    public bool UseItem(int playerIndex, int slot)
    {
        if (GetInventory(playerIndex) is not { } inventory || inventory.GetItem(slot) is not { } item) return false;
        if (item.Info.IsRuneStone) return Equip(inventory, item);
        return GetCharacter(inventory) is { Alive: true } player && IsItemCooldownFinished(player, item) && Apply(inventory, item, player, slot);
    }

    /// <summary>Exchanges what is in a shortcut with something else that can be used.</summary>
    public bool SendShortcut(int playerIndex, int slot, int shortcutSlot)
    {
        if (GetInventory(playerIndex) is not { } inventory || inventory.GetItem(slot) is null) return false;
        // Stones are put on and off by their own way only: it brings and takes their effects.
        if (shortcutSlot is < 0 or >= CharacterInventory.NumShortcutSlots || inventory.IsEquipSlot(slot)) return false;
        inventory.Swap(slot, shortcutSlot);
        NotifyVisualEvent(playerIndex);
        if (playerIndex == Engine.MyPlayerIndex) BattleEvents.MainPlayerSwapItem.Trigger(shortcutSlot, slot);
        return true;
    }

    public bool DropItem(int playerIndex, int slot) =>
        GetInventory(playerIndex) is { } inventory && DropItem(playerIndex, inventory, inventory.GetItem(slot));

    /// <summary>It falls beside the player, with the uses that are left.</summary>
    public bool DropItem(int playerIndex, CharacterInventory? inventory, Item? item)
    {
        if (inventory is null || item is null || GetCharacter(inventory) is not { } player) return false;
        DetachItem(player, item);
        if (!inventory.RemoveItem(item)) return false;
        Engine.ItemMgr.DropPlayerItem(Engine, player, item);
        Count(playerIndex, item.ItemId).Drop++;
        NotifyVisualEvent(playerIndex);
        return true;
    }

    public bool IsItemCooldownFinished(Character player, Item item)
    {
        if (player.IsStatsActive(CharacterStateType.ItemCooldownRemoved)) return true;
        return gcds[player.PlayerIndex].IsCooldownFinish(Engine)
            && GetShareCooldown(player.PlayerIndex, item.ItemId)?.IsCooldownFinish(Engine) != false;
    }

    public void RemoveItemCooldown(int playerIndex)
    {
        if (!IsPlayer(playerIndex))
        {
            MDebug.LogError("RemoveItemCooldown, invalid player index " + playerIndex);
            return;
        }
        gcds[playerIndex].Reset(Engine, VFixedPoint.Zero);
        shareCds[playerIndex].Clear();
    }

    bool Equip(CharacterInventory inventory, Item stone)
    {
        if (!inventory.Equip(stone)) return false;
        Count(inventory.PlayerIndex, stone.ItemId).Equip++;
        NotifyVisualEvent(inventory.PlayerIndex);
        return true;
    }

    /// <summary>One that does nothing now is not used up.</summary>
    bool Apply(CharacterInventory inventory, Item item, Character player, int slot)
    {
        if (item.Info.BuffIDs is [> 0, ..] buffs)
        {
            int buff = buffs.Length == 1 ? buffs[0] : buffs[Engine.RandomGenerator.Range(0, buffs.Length)];
            if (Engine.BuffMgr.AddBuff(player, player, buff, 0, false) is null) return false;
            OnItemUsed(inventory, item, player);
            return true;
        }
        if (item.Info.SkillID < 1)
        {
            MDebug.LogError("item with no effects " + item.ItemId);
            return false;
        }
        if (Loadkill(player, item.Info.SkillID, slot) is not { } skill) return false;
        // Only a cast that has paid uses it up.
        skill.OnResourceConsumed += () => OnItemUsed(inventory, item, player);
        if (player.TriggerSkill(skill) is null) return true;
        AimAhead(player, skill);
        skill.EnterAttack();
        player.HudComp.CallSafely(static (hud, item, skill) => hud.OnUseItem(item, skill), item, skill.SkillID);
        return true;
    }

    /// <summary>Nobody aims what he takes out of the bag: it goes where he looks, and as far as it can.</summary>
    static void AimAhead(Character player, SkillCondition skill)
    {
        player.IsValidDrag = true;
        player.SkillCastDir = player.FaceDirection;
        player.SetSkillAimingVector(skill.Slot, player.FaceDirection * skill.Info.AimMaxLimit);
    }

    /// <summary>The character has it for one cast.</summary>
    static SkillCondition? Loadkill(Character player, int skillId, int itemSlot)
    {
        if (player.SkillComp is not { } skills) return null;
        // Left over from a use that did not come to a cast, perhaps in another slot.
        if (skills.GetSkillByID(skillId) is { } former)
        {
            if (former.IsCasting()) return null;
            skills.DetachSkill(former);
        }
        skills.DetachSkillBySlot(FirstSkillSlot + itemSlot);
        if (skills.LoadSkill(skillId, SkillCondition.InvalidSlot, true) is not { } skill) return null;
        return skills.AttachSkill(FirstSkillSlot + itemSlot, skill) ? skill : null;
    }

    /// <summary>Its effect ends with its possession.</summary>
    void DetachItem(Character player, Item item)
    {
        foreach (int buff in item.Info.BuffIDs) Engine.BuffMgr.RemoveBuff(player, buff);
        if (item.Info.SkillID > 0 && player.GetSkillByID(item.Info.SkillID) is { } skill) player.SkillComp?.DetachSkill(skill);
    }

    void OnItemUsed(CharacterInventory inventory, Item item, Character player)
    {
        // A cast may pay when the item has gone.
        if (inventory.GetItemIndex(item) < 0) return;
        if (!item.HasUnlimiedTimes && --item.RemainTimes < 1) inventory.RemoveItem(item);
        StartItemCooldown(player, item);
        Count(player.PlayerIndex, item.ItemId).Use++;
        NotifyVisualEvent(player.PlayerIndex);
    }

    void StartItemCooldown(Character player, Item item)
    {
        if (player.IsStatsActive(CharacterStateType.ItemCooldownRemoved)) return;
        gcds[player.PlayerIndex].Reset(Engine, GameConst.ConstKeyItemGlobalCooldown.Value);
        var own = shareCds[player.PlayerIndex];
        if (!own.TryGetValue(item.ItemId, out var cooldown)) own.Add(item.ItemId, cooldown = new CooldownGroup());
        cooldown.Reset(Engine, item.Info.ItemCD);
    }

    void OnTalentEquiped(Character hero, TableIOExp choice)
    {
        if (hero.IsMainChar) hero.EffectComp.CallSafely(static effects => effects.PlayCmt(GameConst.CmtLevelUp));
    }

    ItemStatsRecord Count(int playerIndex, int itemId)
    {
        if (Engine.Stats?.GetPlayerStats(playerIndex)?.Items is not { } counts) return new ItemStatsRecord();
        if (!counts.TryGetValue(itemId, out var record)) counts.Add(itemId, record = new ItemStatsRecord());
        return record;
    }

    void NotifyVisualEvent(int playerIndex)
    {
        if (playerIndex == Engine.MyPlayerIndex) BattleEvents.MainPlayerBagUpdate.Trigger();
    }

    bool IsPlayer(int index) => (uint)index < (uint)inventories.Length;
}
