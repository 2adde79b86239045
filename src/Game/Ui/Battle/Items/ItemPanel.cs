using System;
using System.Collections.Generic;
using System.Linq;
using DravGame.UI;

namespace DravGame;

/// <summary>Base class of panels that show what the player carries. They read the bag, and change it only through commands.</summary>
public abstract class ItemPanel : BattlePanel
{
    const int AwakeAlready = 5002;

    readonly InputWatch throwing = new();

    /// <summary>The item that the player has thrown away last; null for none.</summary>
    Item? thrown;

    /// <summary>The hero of this client's player, also while the camera follows another one.</summary>
    protected static Character? Player => Match is { } match ? match.GetPlayerCharacter(match.MyPlayerIndex) : null;

    protected static GameLogicItemSystem? Items => Match?.MapScript?.GetLogicComponent<GameLogicItemSystem>();
    protected static GameLogicInBattleTalents? TalentRules => Match?.MapScript?.GetLogicComponent<GameLogicInBattleTalents>();
    protected static CharacterInventory? Bag => Match is { } match ? Items?.GetInventory(match.MyPlayerIndex) : null;

    /// <summary>
    /// True until the match has dropped the item that the player has thrown away last. Commands for other items of the bag must wait, since a command names only a
    /// slot, and other items move up when one leaves the bag.
    /// </summary>
    protected bool IsThrowing => thrown is { } item && Bag?.GetItemIndex(item) >= 0 && Player is { } hero && !throwing.IsOver(hero);

    public override Action[] Rehearsal => [() => Give(30019), () => Give(21011), () => Give(30006), () => Give(21022), () => Give(30030), () => Give(30022)];

    /// <summary>
    /// Returns the talent stones for the player's hero: items that awaken the talents of a level, one for each level with a choice of talents.
    /// </summary>
    protected static List<TableItemInBattle> TalentStones()
    {
        if (Player is not { } hero || TableItemInBattleScriptable.Get() is not { } table) return [];
        return [.. table.GetAllData().Values.Where(row => row.Type == eItemType.TalentStone
            && hero.Engine.MapScript.GetExpTableItem(hero.CharacterID, row.SubType) is { KeyChoice: true })];
    }

    /// <summary>
    /// Uses the item in a slot of the bag. Returns false for an empty slot, while the item may move up, and for a talent stone without effect, which a notice
    /// explains.
    /// </summary>
    protected bool Use(int slot)
    {
        if (IsThrowing && !IsShortcut(slot) || Bag?.GetItem(slot) is not { } item) return false;
        if (BattleUtilities.IsOwnedTalentStone(Match, Match!.MyPlayerIndex, item))
        {
            NoticeManager.Instance?.AddNotice(eStringTypeEnum.BattleItem, AwakeAlready);
            return false;
        }
        MainUI.SendOutboundFrame(FrameCommands.UseItem(slot));
        return true;
    }

    protected void ThrowAway(int slot)
    {
        if (IsThrowing || Bag?.GetItem(slot) is not { } item) return;
        thrown = item;
        throwing.Start();
        MainUI.SendOutboundFrame(FrameCommands.DropItem(slot));
    }

    /// <summary>Exchanges an item with the one in a shortcut.</summary>
    protected void Exchange(int slot, int shortcut)
    {
        if (!IsThrowing) MainUI.SendOutboundFrame(FrameCommands.SetShortcut(slot, shortcut));
    }

    /// <summary>Handles an item that was dropped on a slot of the bag: a usable item becomes a shortcut, a rune stone is put on.</summary>
    protected void Drop(DragEvent dragged, int slot)
    {
        if (dragged.Object.Get<UIBagItem>()?.Dragged is not { } item || Bag is not { } bag || bag.GetItemIndex(item) is not (>= 0 and var from)) return;
        if (item.Info.IsRuneStone && bag.IsEquipSlot(slot)) Use(from);
        else if (item.Info.Type == eItemType.Props && IsShortcut(slot) && slot != from) Exchange(from, slot);
    }

    protected static bool IsShortcut(int slot) => slot is >= 0 and < CharacterInventory.NumShortcutSlots;

    static void Give(int id)
    {
        if (Match is { } match && TableItemInBattleScriptable.Get()?.GetData(id) is { } row)
            Items?.PickItem(match.MyPlayerIndex, new Item(match, row, default, match.ItemMgr, null));
    }
}
