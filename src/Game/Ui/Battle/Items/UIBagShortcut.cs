using System;
using System.Collections.Generic;
using Engine.Input;
using Engine.Ui;

namespace DravGame.UI;

/// <summary>
/// Three shortcuts for items, each with its key. Above them a grid can be unfolded with everything else that can be used. Items that are dragged from the grid
/// onto the field are thrown away.
/// </summary>
public sealed class UIBagShortcut : ItemPanel
{
    const int None = -1, InRow = 3;

    /// <summary>Cells of the shortcuts for items.</summary>
    public List<UIBagItem> shortcuts = [];
    /// <summary>Cells of the grid of usable items above the shortcuts, row by row.</summary>
    public List<UIBagItem> items = [];

    /// <summary>Effects around the shortcuts for items, shown while an item of the grid above them is dragged or chosen.</summary>
    public SceneObject[] fxShortcutOnce = [];

    public SceneObject groupItems = null!;
    public Button toggleExpandShrink = null!;

    /// <summary>Button that throws the chosen item away.</summary>
    public Button buttonDiscard = null!;

    int lastSelectedSlot = None;

    /// <summary>The chosen item, which can move to another slot; null for none.</summary>
    Item? lastSelected;

    /// <summary>Frame in which the player let go of an item after reading its description; -1 for none. That release does not use the item.</summary>
    int readFrame = None;

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.MainPlayerBagUpdate, Refresh },
        { BattleEvents.MainPlayerSwapItem, (to, from) =>
            {
                CellOf(to)?.ShowEquipFx();
                CellOf(from)?.ShowEquipFx();
            }
        },
    };

    public bool IsExpanded() => groupItems.Active;

    /// <summary>The key that uses an item; null when the item is in no shortcut.</summary>
    public Key? KeyOf(int itemId) => shortcuts.Find(cell => Bag?.GetItem(cell.Slot)?.ItemId == itemId)?.Object.Get<HotKey>()?.Letter;

    public override void OnCreated()
    {
        base.OnCreated();
        for (int i = 0; i < shortcuts.Count; i++) shortcuts[i].Slot = i;
        foreach (UIBagItem cell in (UIBagItem[])[.. shortcuts, .. items])
        {
            cell.Key.OnClick.Add(() => Press(cell));
            cell.OnPointed.Add(isOn => UIItemDetail.PointAt(isOn ? Bag?.GetItem(cell.Slot) : null));
            if (cell.Object.Get<DropEvent>() is { } place) place.onDrop.Add(dragged => Drop(dragged, cell.Slot));
        }
        foreach (UIBagItem cell in shortcuts)
        {
            if (cell.Object.Get<LongPressEvent>() is not { } press) continue;
            press.onLongPress.Add(() => UIItemDetail.PointAt(Bag?.GetItem(cell.Slot)));
            press.onCancel.Add(() =>
            {
                UIItemDetail.PointAt(null);
                readFrame = Clock.Frame;
            });
        }
        foreach (UIBagItem cell in items)
        {
            cell.dragEvent?.onDragBegin.Add(Refresh);
            cell.dragEvent?.onDragEnd.Add(() =>
            {
                Refresh();
                if (MouseAndKeys.IsOverField && cell.Dragged is { } item && Bag?.GetItemIndex(item) is >= 0 and var slot) Discard(slot);
            });
        }
        buttonDiscard.OnClick.Add(() => Discard(lastSelectedSlot));
        toggleExpandShrink.OnClick.Add(() => SetExpandState(!IsExpanded()));
        SetExpandState(false);
    }

    public override void OnFrame()
    {
        if (Items is not { } rules || Match is not { } match) return;
        foreach (UIBagItem cell in shortcuts) cell.ShowReadiness(rules, match, Bag?.GetItem(cell.Slot));
        buttonDiscard.IsLocked = IsThrowing;
        if (!IsExpanded()) return;
        if (IsPressedOutside)
        {
            SetExpandState(false);
            return;
        }
        foreach (UIBagItem cell in items) cell.ShowReadiness(rules, match, Bag?.GetItem(cell.Slot));
    }

    /// <summary>Whether the mouse or a finger has just been pressed elsewhere. A finger that begins to walk does not count.</summary>
    static bool IsPressedOutside
    {
        get
        {
            for (int i = 0; i < Controls.Touches.Count; i++)
            {
                Touch touch = Controls.Touches[i];
                if (touch.Phase != TouchPhase.Began) continue;
                SceneObject? under = Pointers.TopmostAt(touch.Position, touch.IsMouse);
                if (under?.Above<UIBagShortcut>() is null && under?.Above<FreeMoveJoystick>() is null) return true;
            }
            return false;
        }
    }

    public void SetExpandState(bool isExpand)
    {
        groupItems.Active = isExpand;
        Select(None);
    }

    /// <summary>
    /// Handles a press on a cell of the shortcuts or of the grid above them. While the grid is closed, it uses the item. While the grid is open, the first
    /// press chooses an item, and a second press on the same item uses it. Pressing an item of the grid and a shortcut, in any order, exchanges the two.
    /// </summary>
    void Press(UIBagItem cell)
    {
        int before = lastSelectedSlot, slot = cell.Slot;
        if (slot == None || readFrame == Clock.Frame) return;
        if (!IsExpanded()) Use(slot);
        else if (slot == before)
        {
            Use(slot);
            SetExpandState(false);
        }
        else if (before != None && IsShortcut(before) != IsShortcut(slot))
        {
            Exchange(Math.Max(before, slot), Math.Min(before, slot));
            Select(None);
        }
        else Select(slot);
    }

    void Discard(int slot)
    {
        ThrowAway(slot);
        Select(None);
    }

    void Select(int slot)
    {
        (lastSelectedSlot, lastSelected) = (slot, Bag?.GetItem(slot));
        Refresh();
    }

    UIBagItem? CellOf(int slot) => shortcuts.Find(cell => cell.Slot == slot) ?? items.Find(cell => cell.Slot == slot);

    /// <summary>Updates all cells of the shortcuts and of the grid above them. The grid always shows whole rows.</summary>
    void Refresh()
    {
        if (lastSelected is not null) lastSelectedSlot = Bag?.GetItemIndex(lastSelected) ?? None;
        int next = 0;
        for (int i = CharacterInventory.totalSlots; i < Bag?.Count; i++)
        {
            if (Bag.GetItem(i) is not { Info.Type: eItemType.Props }) continue;
            if (next < items.Count) items[next].Slot = i;
            next++;
        }
        toggleExpandShrink.Object.Active = next > 0;
        if (next == 0) groupItems.Active = false;
        for (int i = 0; i < items.Count; i++)
        {
            if (i >= next) items[i].Slot = None;
            items[i].Object.Active = i / InRow * InRow < next;
            Show(items[i]);
        }
        foreach (UIBagItem cell in shortcuts) Show(cell);
        buttonDiscard.Object.Active = Bag?.GetItem(lastSelectedSlot) is not null;
        bool isDragging = items.Exists(static cell => cell.dragEvent is { IsDragged: true });
        foreach (SceneObject mark in fxShortcutOnce) mark.Active = isDragging || lastSelectedSlot >= CharacterInventory.totalSlots;

        void Show(UIBagItem cell)
        {
            cell.Refresh(Bag?.GetItem(cell.Slot));
            cell.Key.IsChosen = lastSelectedSlot != None && cell.Slot == lastSelectedSlot;
        }
    }
}
