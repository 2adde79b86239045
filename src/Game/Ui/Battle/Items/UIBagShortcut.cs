using System.Collections.Generic;

namespace DravGame.UI;

/// <summary>Three items ready to be used, each with its key.</summary>
public sealed class UIBagShortcut : ItemPanel
{
    public List<UIBagItem> shortcuts = [];

    protected override EventHandlers Heard => field ??= new(this) { { BattleEvents.MainPlayerBagUpdate, Refresh } };

    public override void OnCreated()
    {
        base.OnCreated();
        for (int i = 0; i < shortcuts.Count; i++)
        {
            int slot = shortcuts[i].Slot = i;
            shortcuts[i].Key.OnClick.Add(() => Use(slot));
            shortcuts[i].OnPointed.Add(isOn => UIItemDetail.PointAt(isOn ? Bag?.GetItem(slot) : null));
        }
        Refresh();
    }

    public override void OnFrame()
    {
        if (Items is not { } items || Match is not { } match) return;
        foreach (UIBagItem cell in shortcuts) cell.ShowCooldown(items, match, Bag?.GetItem(cell.Slot));
    }

    void Refresh()
    {
        foreach (UIBagItem cell in shortcuts) cell.Refresh(Bag?.GetItem(cell.Slot));
    }
}
