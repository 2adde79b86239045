using System;
using Engine.Content;
using Engine.Input;
using Engine.Ui;

namespace DravGame.UI;

/// <summary>A cell of the bag: shows an item, how often it can be used, and its cool-down.</summary>
public sealed class UIBagItem : SceneComponent, IPointerEnter, IPointerExit
{
    [Saved] Image icon = null!;
    [Saved] Image? cooldownMask;
    [Saved] Text? name, remainTimee;

    /// <summary>Effect for an item that has just arrived in this cell of the bag. It plays whenever its object is switched on.</summary>
    [Saved] SceneObject? selectFx;

    public DragEvent? dragEvent;

    /// <summary>
    /// Listeners that get true when the pointer enters this cell of the bag, and false when it leaves. They are not called while the player shoots or drags.
    /// </summary>
    public Listeners<bool> OnPointed = new();

    /// <summary>Slot of the bag that the cell shows; below 0 for none.</summary>
    [NotSaved] public int Slot = -1;

    Item? shown;
    bool isPointedAt;

    /// <summary>The item that was last dragged from this cell of the bag. The bag may have changed since, and the cell may show another item.</summary>
    public Item? Dragged { get; private set; }

    public KeyButton Key => Object.Get<KeyButton>()!;

    public override void OnCreated() => dragEvent?.onDragBegin.Add(() => Dragged = shown);

    public void OnPointerEnter(PointerEvent e)
    {
        if (Controls.IsHeld(MouseButton.Left)) return;
        isPointedAt = true;
        OnPointed.Call(true);
    }

    public void OnPointerExit(PointerEvent e) => Leave();
    public override void OnDisabled() => Leave();

    public void Refresh(Item? item)
    {
        shown = item;
        icon.Object.Active = item is not null;
        if (item is not null) icon.Sprite = DravUIUtility.GetSpriteFromSheet(item.Info.Icon);
        if (name is not null) name.Content = item?.GetName() ?? "";
        if (remainTimee is not null) remainTimee.Content = item is { HasUnlimiedTimes: false, RemainTimes: > 1 } ? item.RemainTimes.ToString() : "";
        if (dragEvent is not null) dragEvent.IsEnabled = item is not null;
        // The pointer may rest on an item that has just been used up.
        if (isPointedAt) OnPointed.Call(true);
    }

    /// <summary>Plays the effect for an item that has just arrived in this cell of the bag.</summary>
    public void ShowEquipFx() => selectFx.Restart();

    /// <summary>
    /// Shows whether the player can use the item now, and the cool-down of the item, or the one that all items share if more of it is left.
    /// </summary>
    public void ShowReadiness(GameLogicItemSystem items, BattleEngine engine, Item? item)
    {
        bool isBlocked = item is not null && engine.GetPlayerCharacter(engine.MyPlayerIndex) is { } player && GameLogicItemSystem.IsBlocked(player, item);
        icon.Colour = isBlocked ? SubWeaponJoystick.Unusable : Colour.White;
        if (cooldownMask is null) return;
        float all = item is null ? 0 : items.GetGlobalCooldown(engine.MyPlayerIndex)?.GetNormalizedCooldown(engine) ?? 0;
        float own = item is null ? 0 : items.GetShareCooldown(engine.MyPlayerIndex, item.ItemId)?.GetNormalizedCooldown(engine) ?? 0;
        cooldownMask.FillAmount = MathF.Max(all, own);
    }

    void Leave()
    {
        if (!isPointedAt) return;
        isPointedAt = false;
        OnPointed.Call(false);
    }
}
