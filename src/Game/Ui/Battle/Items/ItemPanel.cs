using System;
using System.Collections.Generic;
using System.Linq;
using DravGame.UI;

namespace DravGame;

/// <summary>A panel that shows what the player carries. It reads the bag and changes it only by commands.</summary>
public abstract class ItemPanel : BattlePanel
{
    const int AwakeAlready = 5002;

    /// <summary>Who plays here, not whom the camera follows.</summary>
    protected static Character? Player => Match is { } match ? match.GetPlayerCharacter(match.MyPlayerIndex) : null;

    protected static GameLogicItemSystem? Items => Match?.MapScript?.GetLogicComponent<GameLogicItemSystem>();
    protected static GameLogicInBattleTalents? TalentRules => Match?.MapScript?.GetLogicComponent<GameLogicInBattleTalents>();
    protected static CharacterInventory? Bag => Match is { } match ? Items?.GetInventory(match.MyPlayerIndex) : null;

    public override Action[] Rehearsal => [() => Give(30019), () => Give(21011), () => Give(30006), () => Give(21022), () => Give(30030), () => Give(30022)];

    /// <summary>The stones that wake talents of the player's hero, by level.</summary>
    protected static List<TableItemInBattle> TalentStones()
    {
        if (Player is not { } hero || TableItemInBattleScriptable.Get() is not { } table) return [];
        return [.. table.GetAllData().Values.Where(row => row.Type == eItemType.TalentStone
            && hero.Engine.MapScript.GetExpTableItem(hero.CharacterID, row.SubType) is { KeyChoice: true })];
    }

    /// <summary>False for a talent stone that would do nothing: a notice tells so.</summary>
    protected static bool Use(int slot)
    {
        if (Bag?.GetItem(slot) is not { } item) return false;
        if (BattleUtilities.IsOwnedTalentStone(Match, Match!.MyPlayerIndex, item))
        {
            NoticeManager.Instance?.AddNotice(eStringTypeEnum.BattleItem, AwakeAlready);
            return false;
        }
        MainUI.SendOutboundFrame(FrameCommands.UseItem(slot));
        return true;
    }

    /// <summary>What is used goes into a shortcut, what is worn onto the hero.</summary>
    protected static void Drop(DragEvent dragged, int slot)
    {
        if (dragged.Object.Get<UIBagItem>() is not { Slot: var from } || Bag is not { } bag || bag.GetItem(from) is not { } item) return;
        if (item.Info.IsRuneStone && bag.IsEquipSlot(slot)) Use(from);
        else if (item.Info.Type == eItemType.Props && IsShortcut(slot) && slot != from) MainUI.SendOutboundFrame(FrameCommands.SetShortcut(from, slot));
    }

    protected static bool IsShortcut(int slot) => slot is >= 0 and < CharacterInventory.NumShortcutSlots;

    static void Give(int id)
    {
        if (Match is { } match && TableItemInBattleScriptable.Get()?.GetData(id) is { } row)
            Items?.PickItem(match.MyPlayerIndex, new Item(match, row, default, match.ItemMgr, null));
    }
}
