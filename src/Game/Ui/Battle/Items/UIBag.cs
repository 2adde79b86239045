using System;
using System.Collections.Generic;
using Engine.Ui;

namespace DravGame.UI;

/// <summary>The open bag: everything that the player carries, with descriptions, and the talents of the hero. The match goes on behind it.</summary>
public sealed class UIBag : ItemPanel
{
    public enum BagCategoryType { Props, Talent, Equip }

    const int None = -1, OwnedText = 5008, EquipText = 3502, UseText = 4005;

    /// <summary>
    /// Cells of the bag: first the shortcuts and the worn rune stones, then all other items. The template has one for other items, which is copied for more.
    /// </summary>
    public List<UIBagItem> items = [];

    public KeyGroup tabs = null!;
    public Button ButtonUse = null!, ButtonDrop = null!, ButtonClose = null!;

    /// <summary>Buttons of the talents, one for each level with a talent stone.</summary>
    public List<UITalentBrief> talentBriefs = [];
    /// <summary>Descriptions of the talents, one for each level with a talent stone.</summary>
    public List<UITalentDetail> talentDetails = [];

    /// <summary>Effect around the shortcuts of the bag, shown while the chosen item can become one.</summary>
    public SceneObject SfxSelect = null!;

    [Saved] SceneObject detail = null!, groupTalentDetail = null!, nothing = null!;
    [Saved] ScrollView list = null!;
    [Saved] Image detailIcon = null!;
    [Saved] Text detailName = null!, textItemDesc = null!, useBtnText = null!;

    readonly List<int> shown = [];
    List<TableItemInBattle> talentStones = [];
    int selectedSlot = None, awakeFrame;

    /// <summary>The chosen item, which can move to another slot; null for an empty slot.</summary>
    Item? selected;

    protected override bool HearsWhileHidden => false;

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.MainPlayerBagUpdate, Refresh },
        { BattleEvents.MainPlayerSwapItem, (to, _) => ShowArrived(to) },
        { BattleEvents.EquipRuneStone, (player, stone, bag, _, _) =>
            {
                if (player == Match?.MyPlayerIndex) ShowArrived(bag.GetItemIndex(stone));
            }
        },
    };

    public override void OnCreated()
    {
        base.OnCreated();
        awakeFrame = Clock.Frame;
        talentStones = TalentStones();
        for (int i = 0; i < Math.Min(talentStones.Count, talentBriefs.Count); i++)
        {
            TableItemInBattle stone = talentStones[i];
            talentBriefs[i].BtnSelect!.OnClick.Add(() => OnSelectTalent(stone));
        }
        foreach (UIBagItem cell in items) Wire(cell);
        tabs.OnChanged.Add(_ => ShowFromStart());
        ButtonUse.OnClick.Add(OnEventUse);
        ButtonDrop.OnClick.Add(() =>
        {
            ThrowAway(selectedSlot);
            Select(None);
        });
        ButtonClose.OnClick.Add(Close);
    }

    public override void OnEnabled()
    {
        base.OnEnabled();
        tabs.SetQuietly((int)BagCategoryType.Props);
        ShowFromStart();
        UIItemDetail.PointAt(null);
        SendBagSign(isOpen: true);
    }

    public override void OnFrame()
    {
        ButtonDrop.IsLocked = IsThrowing;
        ButtonUse.IsLocked = IsThrowing || selected is { Info.IsRuneStone: true } stone && Bag?.IsEquiped(stone) == true;
    }

    public override void OnDisabled()
    {
        base.OnDisabled();
        if (Match is { State: not BattleEngine.EState.End }) SendBagSign(isOpen: false);
    }

    /// <summary>
    /// Tells the other players whether this player looks into the bag, so that a sign appears over the hero. Sends nothing in the frame in which the bag's
    /// panel is created.
    /// </summary>
    void SendBagSign(bool isOpen)
    {
        if (Clock.Frame != awakeFrame) MainUI.SendOutboundFrame(FrameCommands.SetViewBagFlag(isOpen));
    }

    public static void Open(bool isOpen)
    {
        if (Hud is not { } hud || hud.RootBag.Live() is not { } root) return;
        root.Active = isOpen;
        if (root.Active) hud.RaiseSettings(root);
    }

    public void Close() => Open(false);

    void OnEventUse()
    {
        if (Use(selectedSlot)) Close();
    }

    void ShowArrived(int slot)
    {
        Select(slot);
        items.Find(cell => cell.Slot == slot)?.ShowEquipFx();
    }

    /// <summary>Puts the chosen item into the shortcut that was pressed. If that is not possible, chooses the item in the pressed cell of the bag.</summary>
    void Press(int slot)
    {
        if (IsShortcut(slot) && IsForShortcuts(selectedSlot)) Exchange(selectedSlot, slot);
        else Select(slot);
    }

    static bool IsForShortcuts(int slot) => slot >= CharacterInventory.totalSlots && Bag?.GetItem(slot) is { Info.Type: eItemType.Props };

    void Select(int slot)
    {
        (selectedSlot, selected) = (slot, Bag?.GetItem(slot));
        Refresh();
    }

    void ShowFromStart()
    {
        list.Content!.AnchoredPosition = list.Velocity = Vec2.Zero;
        Select(None);
    }

    void Wire(UIBagItem cell)
    {
        cell.Key.OnClick.Add(() => Press(cell.Slot));
        cell.dragEvent?.onDragBegin.Add(() => Select(cell.Slot));
        if (cell.Object.Get<DropEvent>() is { } place) place.onDrop.Add(dragged => Drop(dragged, cell.Slot));
    }

    void AddCell()
    {
        UIBagItem last = items[^1], cell = SceneObject.Copy(last.Object, last.Placement.Parent).Get<UIBagItem>()!;
        items.Add(cell);
        cell.Object.Name = $"Item {items.Count - CharacterInventory.totalSlots}";
        Wire(cell);
    }

    void Refresh()
    {
        if (Bag is not { } bag) return;
        if (selected is not null) selectedSlot = bag.GetItemIndex(selected);
        CollectShown(bag, (BagCategoryType)tabs.Value);
        while (items.Count < CharacterInventory.totalSlots + shown.Count) AddCell();
        for (int i = 0; i < items.Count; i++)
        {
            int place = i - CharacterInventory.totalSlots;
            items[i].Slot = place < 0 ? i : place < shown.Count ? shown[place] : None;
            items[i].Refresh(bag.GetItem(items[i].Slot));
            items[i].Key.IsChosen = selectedSlot != None && items[i].Slot == selectedSlot;
            if (place >= 0) items[i].Object.Active = place < shown.Count;
        }
        // Even an empty grid would move the talents below it down.
        items[^1].Placement.Parent!.Object.Active = shown.Count > 0;
        groupTalentDetail.Active = tabs.Value == (int)BagCategoryType.Talent;
        if (groupTalentDetail.Active) RefreshTalentDetail(bag);
        nothing.Active = shown.Count == 0 && !groupTalentDetail.Active;
        ShowDetail(bag.GetItem(selectedSlot));
    }

    /// <summary>Collects the slots of all items of the bag in a category. Rune stones are sorted by level, the highest first, then by colour.</summary>
    void CollectShown(CharacterInventory bag, BagCategoryType category)
    {
        eItemType type = category switch { BagCategoryType.Props => eItemType.Props, BagCategoryType.Talent => eItemType.TalentStone, _ => eItemType.Equip };
        shown.Clear();
        for (int i = CharacterInventory.totalSlots; i < bag.Count; i++)
        {
            if (bag.GetItem(i)!.Info.Type == type) shown.Add(i);
        }
        if (type == eItemType.Equip) shown.Sort((a, b) => Order(bag.GetItem(a)!.Info) - Order(bag.GetItem(b)!.Info));

        static int Order(TableItemInBattle row) => row.Color - 100 * row.Level;
    }

    void ShowDetail(Item? item)
    {
        SfxSelect.Active = IsForShortcuts(selectedSlot);
        detail.Active = ButtonUse.Object.Active = ButtonDrop.Object.Active = item is not null;
        if (item is null) return;
        bool isAwake = BattleUtilities.IsOwnedTalentStone(Match, Match!.MyPlayerIndex, item);
        ShowDetails(item.Info, item.GetName(), isAwake ? StringMgr.GetStrByID(eStringTypeEnum.BattleItem, OwnedText) : UIItemDetail.Describe(item));
        useBtnText.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, item.Info.IsRuneStone ? EquipText : UseText);
    }

    void ShowDetails(TableItemInBattle thing, string name, string text)
    {
        detailIcon.Sprite = DravUIUtility.GetSpriteFromSheet(thing.Icon);
        (detailName.Content, textItemDesc.Content) = (name, text);
    }

    /// <summary>Shows which talent the player has chosen at the level of a talent stone, or the two to choose from.</summary>
    void OnSelectTalent(TableItemInBattle stone)
    {
        if (Player is not { } hero || Match!.MapScript.GetExpTableItem(hero.CharacterID, stone.SubType) is not { } row) return;
        Select(None);
        detail.Active = true;
        ShowDetails(stone, StringMgr.GetStrByID(eStringTypeEnum.BattleItem, stone.ItemNameID),
            UIItemDetail.DescribeChoice(row, TalentRules?.GetTalent(hero.PlayerIndex, stone.SubType)));
    }

    /// <summary>
    /// Shows the talents below the talent stones in the bag. Levels whose stone is still in the bag are left out, because the stone itself describes their
    /// talents.
    /// </summary>
    void RefreshTalentDetail(CharacterInventory bag)
    {
        for (int i = 0; i < talentDetails.Count; i++)
        {
            talentDetails[i].Object.Active = false;
            if (i >= talentStones.Count || Player is not { } hero || Match!.MapScript.GetExpTableItem(hero.CharacterID, talentStones[i].SubType) is not { } row) continue;
            TalentRecord? talent = TalentRules?.GetTalent(hero.PlayerIndex, row.Level);
            if (talent is null && shown.Exists(slot => bag.GetItem(slot)!.Info.SubType == row.Level)) continue;
            talentDetails[i].Object.Active = true;
            talentBriefs[i].BtnSelect!.IsLocked = talent is null;
            talentDetails[i].Refresh(row, talentStones[i], talent is null ? UITalentDetail.Locked
                : talent.SelectedBuffId == row.ChoiceBuff1 ? 1 : talent.SelectedBuffId == row.ChoiceBuff2 ? 2 : UITalentDetail.Open);
        }
    }
}
