using System.Collections.Generic;
using Engine.Ui;

namespace DravGame.UI;

/// <summary>The open bag: all that the player carries, what it does, and the talents of the hero. The match goes on behind it.</summary>
public sealed class UIBag : ItemPanel
{
    public enum BagCategoryType { Props, Talent, Equip }

    const int None = -1, OwnedText = 5008, EquipText = 3502, UseText = 4005;

    /// <summary>First the shortcuts and the stones worn, then the places of the bag.</summary>
    public List<UIBagItem> items = [];

    public KeyGroup tabs = null!;
    public Button ButtonUse = null!, ButtonDrop = null!, ButtonClose = null!;

    /// <summary>One for each level with a talent stone.</summary>
    public List<Text> talentDetails = [];

    [Saved] SceneObject detail = null!, groupTalentDetail = null!, nothing = null!;
    [Saved] Image detailIcon = null!;
    [Saved] Text detailName = null!, textItemDesc = null!, useBtnText = null!;

    readonly List<int> shown = [];
    int selectedSlot = None;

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
        { BattleEvents.CharacterDie, (dead, _, _, _) =>
            {
                if (dead == Player) Close();
            }
        },
    };

    public override void OnCreated()
    {
        base.OnCreated();
        foreach (UIBagItem cell in items)
        {
            cell.Key.OnClick.Add(() => Select(cell.Slot));
            cell.dragEvent?.onDragBegin.Add(() => Select(cell.Slot));
            if (cell.Object.Get<DropEvent>() is { } place) place.onDrop.Add(dragged => Drop(dragged, cell.Slot));
        }
        tabs.OnChanged.Add(_ => Select(None));
        ButtonUse.OnClick.Add(OnEventUse);
        ButtonDrop.OnClick.Add(() =>
        {
            MainUI.SendOutboundFrame(FrameCommands.DropItem(selectedSlot));
            Select(None);
        });
        ButtonClose.OnClick.Add(Close);
    }

    /// <summary>The others see who looks into the bag.</summary>
    public override void OnEnabled()
    {
        base.OnEnabled();
        Select(None);
        UIItemDetail.PointAt(null);
        MainUI.SendOutboundFrame(FrameCommands.SetViewBagFlag(true));
    }

    public override void OnDisabled()
    {
        base.OnDisabled();
        if (Match is { State: not BattleEngine.EState.End }) MainUI.SendOutboundFrame(FrameCommands.SetViewBagFlag(false));
    }

    /// <summary>Only the living look into it: it would stay open behind the result.</summary>
    public static void Open(bool isOpen)
    {
        if (Hud?.RootBag.Live() is { } root) root.Active = isOpen && Player is { Alive: true };
    }

    public void Close() => Open(false);

    void OnEventUse()
    {
        if (Bag?.GetItem(selectedSlot) is not { } item) return;
        Use(selectedSlot);
        if (!item.Info.IsRuneStone) Close();
    }

    void ShowArrived(int slot)
    {
        Select(slot);
        items.Find(cell => cell.Slot == slot)?.ShowEquipFx();
    }

    void Select(int slot)
    {
        selectedSlot = slot;
        Refresh();
    }

    void Refresh()
    {
        if (Bag is not { } bag) return;
        CollectShown(bag, (BagCategoryType)tabs.Value);
        for (int i = 0; i < items.Count; i++)
        {
            int place = i - CharacterInventory.totalSlots;
            items[i].Slot = place < 0 ? i : place < shown.Count ? shown[place] : None;
            items[i].Refresh(bag.GetItem(items[i].Slot));
            items[i].Key.IsChosen = selectedSlot != None && items[i].Slot == selectedSlot;
            if (place >= 0) items[i].Object.Active = place < shown.Count;
        }
        groupTalentDetail.Active = tabs.Value == (int)BagCategoryType.Talent && shown.Count < items.Count - CharacterInventory.totalSlots - 1;
        if (groupTalentDetail.Active) RefreshTalentDetail(bag);
        nothing.Active = shown.Count == 0 && !groupTalentDetail.Active;
        ShowDetail(bag.GetItem(selectedSlot));
    }

    /// <summary>Stones of the highest levels first, equal ones by colour.</summary>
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
        detail.Active = item is not null;
        if (item is null) return;
        detailIcon.Sprite = DravUIUtility.GetSpriteFromSheet(item.Info.Icon);
        detailName.Content = item.GetName();
        bool isAwake = BattleUtilities.IsOwnedTalentStone(Match, Match!.MyPlayerIndex, item);
        textItemDesc.Content = isAwake
            ? StringMgr.GetStrByID(eStringTypeEnum.BattleItem, OwnedText) : UIItemDetail.Describe(item);
        useBtnText.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, item.Info.IsRuneStone ? EquipText : UseText);
        ButtonUse.IsLocked = isAwake || item.Info.IsRuneStone && Bag!.IsEquiped(item);
    }

    /// <summary>Below the stones in the bag, which tell of their talents themselves.</summary>
    void RefreshTalentDetail(CharacterInventory bag)
    {
        var below = (RectPlacement)items[CharacterInventory.totalSlots + (shown.Count + 1) / 2 * 2].Placement;
        ((RectPlacement)groupTalentDetail.Placement).AnchoredPosition = below.AnchoredPosition;
        int next = 0;
        for (int level = 1; Player is { } hero && level <= 15 && next < talentDetails.Count; level++)
        {
            if (Match!.MapScript.GetExpTableItem(hero.CharacterID, level) is not { KeyChoice: true } row) continue;
            bool isAwake = Talents?.IsUnlocked(hero.PlayerIndex, level) == true;
            if (!isAwake && shown.Exists(slot => bag.GetItem(slot)!.Info.SubType == level)) continue;
            talentDetails[next].Content = $"<b>{level}</b>  {UIItemDetail.DescribeChoice(row, Talents?.GetTalent(hero.PlayerIndex, level))}";
            talentDetails[next++].Colour = isAwake ? Colour.White : new Colour(1, 1, 1, 0.5f);
        }
        for (int i = 0; i < talentDetails.Count; i++) talentDetails[i].Placement.Parent!.Object.Active = i < next;
    }
}
