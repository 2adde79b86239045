using System.Collections.Generic;
using DravGame.Skill;

namespace DravGame;

/// <summary>The inventories of all players: picks up, uses, equips, moves and drops items.</summary>
public sealed class GameLogicItemSystem : GameLogicBase
{
    /// <summary>Skill slot for the item in inventory slot 0. The item in the next slot uses the next skill slot, and so on.</summary>
    const int FirstSkillSlot = 42;

    /// <summary>Inventories of the players by player index.</summary>
    CharacterInventory[] inventories = [];
    CooldownGroup[] gcds = [];

    /// <summary>Cool-downs of items by player index and item id.</summary>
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

    /// <summary>Returns the player's cool-down for all items, which starts after each use of an item.</summary>
    public CooldownGroup? GetGlobalCooldown(int playerIndex) => IsPlayer(playerIndex) ? gcds[playerIndex] : null;

    /// <summary>Returns the player's cool-down for all items with the same id; null before the first use.</summary>
    public CooldownGroup? GetShareCooldown(int playerIndex, int itemId) =>
        IsPlayer(playerIndex) ? shareCds[playerIndex].GetValueOrDefault(itemId) : null;

    public Character? GetCharacter(CharacterInventory inventory) => Engine.GetPlayerCharacter(inventory.PlayerIndex);

    /// <summary>Puts an item into the player's inventory. A talent stone of a level that is still locked is used at once.</summary>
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

    /// <summary>Uses the item in an inventory slot. A rune stone is equipped instead.</summary>
    public bool UseItem(int playerIndex, int slot)
    {
        if (GetInventory(playerIndex) is not { } inventory || inventory.GetItem(slot) is not { } item) return false;
        if (item.Info.IsRuneStone) return Equip(inventory, item);
        return GetCharacter(inventory) is { Alive: true } player && IsItemCooldownFinished(player, item) && Apply(inventory, item, player, slot);
    }

    /// <summary>Exchanges the item in a shortcut with the item in another inventory slot.</summary>
    public bool SendShortcut(int playerIndex, int slot, int shortcutSlot)
    {
        if (GetInventory(playerIndex) is not { } inventory || inventory.GetItem(slot) is null) return false;
        // Rune stones may move only by being equipped or removed, which also adds and removes their buffs.
        if (shortcutSlot is < 0 or >= CharacterInventory.NumShortcutSlots || inventory.IsEquipSlot(slot)) return false;
        inventory.Swap(slot, shortcutSlot);
        NotifyVisualEvent(playerIndex);
        if (playerIndex == Engine.MyPlayerIndex) BattleEvents.MainPlayerSwapItem.Trigger(shortcutSlot, slot);
        return true;
    }

    public bool DropItem(int playerIndex, int slot) =>
        GetInventory(playerIndex) is { } inventory && DropItem(playerIndex, inventory, inventory.GetItem(slot));

    /// <summary>Drops an item beside the player, with the uses that it has left.</summary>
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

    /// <summary>True when using the item would do nothing: it casts a skill, and the player's hero cannot cast now, for instance because it is down.</summary>
    public static bool IsBlocked(Character player, Item item) =>
        item.Info.BuffIDs is not [> 0, ..] && player.IsDisarmed;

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

    /// <summary>Applies the effect of an item. An item that has no effect at the moment is not used up.</summary>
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
        // The item is used up only when the cast has consumed its resources.
        skill.OnResourceConsumed += () => OnItemUsed(inventory, item, player);
        if (player.TriggerSkill(skill) is null) return true;
        AimAhead(player, skill);
        skill.EnterAttack();
        player.HudComp.CallSafely(static (hud, item, skill) => hud.OnUseItem(item, skill), item, skill.SkillID);
        return true;
    }

    /// <summary>Aims the skill of an item where the player looks, as far as the skill reaches, since items have no stick to aim with.</summary>
    static void AimAhead(Character player, SkillCondition skill)
    {
        player.IsValidDrag = true;
        player.SkillCastDir = player.FaceDirection;
        player.SetSkillAimingVector(skill.Slot, player.FaceDirection * skill.Info.AimMaxLimit);
    }

    /// <summary>Gives the character the skill of an item for one cast. Null when the skill is being cast already.</summary>
    static SkillCondition? Loadkill(Character player, int skillId, int itemSlot)
    {
        if (player.SkillComp is not { } skills) return null;
        // The character can still have the skill from an earlier use of such an item that did not end in a cast, perhaps in another slot.
        if (skills.GetSkillByID(skillId) is { } former)
        {
            if (former.IsCasting()) return null;
            skills.DetachSkill(former);
        }
        skills.DetachSkillBySlot(FirstSkillSlot + itemSlot);
        if (skills.LoadSkill(skillId, SkillCondition.InvalidSlot, true) is not { } skill) return null;
        return skills.AttachSkill(FirstSkillSlot + itemSlot, skill) ? skill : null;
    }

    /// <summary>Ends the effects of an item that the player no longer has.</summary>
    void DetachItem(Character player, Item item)
    {
        foreach (int buff in item.Info.BuffIDs) Engine.BuffMgr.RemoveBuff(player, buff);
        if (item.Info.SkillID > 0 && player.GetSkillByID(item.Info.SkillID) is { } skill) player.SkillComp?.DetachSkill(skill);
    }

    void OnItemUsed(CharacterInventory inventory, Item item, Character player)
    {
        // The player may have lost the item between the start of the cast and this call.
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
