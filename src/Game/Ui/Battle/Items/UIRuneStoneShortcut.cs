using System;
using System.Collections.Generic;
using Engine.Ui;

namespace DravGame.UI;

/// <summary>Shows the rune stones that the hero wears, and the button that opens the bag. Items that are picked up fly to their place.</summary>
public sealed class UIRuneStoneShortcut : ItemPanel
{
    const float SfxMoveTime = 1, SfxFadeTime = 0.5f, BlinkDelay = 0.1f;

    /// <summary>Cells of the worn rune stones, by colour.</summary>
    public List<UIBagItem> stones = [];

    /// <summary>Marks of the levels with talents. A mark is lit when the talents of its level are awake.</summary>
    public List<UITalentBrief> Talents = [];

    /// <summary>Effect that flies from an item that is picked up to the button that opens the bag.</summary>
    public ButtonLineEffect SfxPick = null!;
    /// <summary>Effect that flies from a rune stone that is picked up to its cell, if the hero wears it at once.</summary>
    public ButtonLineEffect SfxEquip = null!;

    public Button ButtonOpenBag = null!;

    List<TableItemInBattle> talentStones = [];

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.MainPlayerBagUpdate, Refresh },
        { BattleEvents.FinishPickingItem, OnEventPickItem },
        { BattleEvents.InBattleTalentsAvaliable, (_, _) => Refresh() },
    };

    public override void OnCreated()
    {
        base.OnCreated();
        talentStones = TalentStones();
        for (int i = 0; i < stones.Count; i++)
        {
            int slot = stones[i].Slot = CharacterInventory.equipSlotBegin + i;
            stones[i].OnPointed.Add(isOn => UIItemDetail.PointAt(isOn ? Bag?.GetItem(slot) : null));
        }
        ButtonOpenBag.OnClick.Add(static () => UIBag.Open(Hud?.RootBag is { Active: false }));
        Refresh();
    }

    public override void OnFirstFrame() => DravUIManager.Instance.CreateDynamicVisibleManagement(Object, [Hud?.RootJoysticks, Hud?.RootTalents, Hud?.RootBag]);

    void Refresh()
    {
        foreach (UIBagItem cell in stones) cell.Refresh(Bag?.GetItem(cell.Slot));
        for (int i = 0; i < Talents.Count; i++)
        {
            Talents[i].Object.Active = i < talentStones.Count;
            if (i < talentStones.Count && Match is { } match)
                Talents[i].FxUnlocked!.Active = TalentRules?.IsUnlocked(match.MyPlayerIndex, talentStones[i].SubType) == true;
        }
    }

    void OnEventPickItem(Item item, bool isAborted)
    {
        if (!Object.Active || isAborted || Bag is not { } bag) return;
        if (!bag.IsEquiped(item))
        {
            SfxPick.StartLineEffect(item.Pos.vec3, ButtonOpenBag.Placement, SfxMoveTime, SfxFadeTime);
            return;
        }
        UIBagItem cell = stones[Math.Clamp(item.Info.Color, 1, stones.Count) - 1];
        SfxEquip.StartLineEffect(item.Pos.vec3, cell.Placement, SfxMoveTime, SfxFadeTime);
        Later(BlinkDelay, cell.ShowEquipFx);
    }
}
