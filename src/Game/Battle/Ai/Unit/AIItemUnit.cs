using System.Collections.Generic;

namespace DravGame;

/// <summary>Chooses an item near the agent's character, and drops the choice when the item is gone or no longer wanted.</summary>
public class AIItemUnit(AIAgent owner, Character puppet) : AILogicUnit(owner, puppet, UnitType.Item)
{
    /// <summary>Percentage of the requested radius in which the agent really searches for items.</summary>
    int searchModulus = 100;

    Item? targetItem;

    /// <summary>Seconds for which the chosen item has not been needed any more. After half a second the agent drops its choice.</summary>
    VFixedPoint itemDelayDestroyTime;

    /// <summary>Items that the agent's last search has found.</summary>
    protected List<Item> BackupItemList { get; } = [];

    public VInt3 TargetPos => targetItem?.Pos ?? VInt3.zero;

    public override void Init()
    {
        searchModulus = 100;
        BackupItemList.Clear();
        targetItem = null;
    }

    public override void Destroy() => Init();

    public override void Update(VFixedPoint dt)
    {
        if (targetItem is null) return;
        if (!CheckItemValid(targetItem)) targetItem = null;
        else if (IsItemNeed(targetItem)) itemDelayDestroyTime = VFixedPoint.Zero;
        else
        {
            itemDelayDestroyTime += dt;
            if (itemDelayDestroyTime > VFixedPoint.Half) targetItem = null;
        }
    }

    public void SetSearchModulus(int modulus) => searchModulus = modulus;
    public bool IsHaveTargetItem() => targetItem is not null;
    public Item? Target() => targetItem;

    /// <param name="itemType">Type of the wanted items; <see cref="eItemType.MaxCount"/> for any.</param>
    public void SearchItem(int radius, eItemType itemType)
    {
        if (targetItem is not null) return;
        BackupItemList.Clear();
        BlockList blocks = BlockSmarter.GetNeighborBlockWithItem(Puppet.Position, radius * searchModulus / 100);
        for (int i = 0; i < blocks.Count; i++)
        {
            foreach (Item item in blocks[i].CurrentItems)
            {
                if ((itemType == eItemType.MaxCount || item.Info.Type == itemType) && IsItemNeed(item)) BackupItemList.Add(item);
            }
        }
        ChooseTargetItem();
    }

    public virtual void ChooseTargetItem()
    {
        if (BackupItemList.Count > 0) targetItem = BackupItemList[Engine.RandomGenerator.Range(0, BackupItemList.Count)];
    }

    /// <summary>True when an item lies on the ground and no character is picking it up.</summary>
    public static bool CheckItemValid(Item? item) => item is { Alive: true, HoldStatus: Item.ItemHoldStatus.Free };

    public virtual bool IsItemNeed(Item item) => CheckItemValid(item);
}

/// <summary>Item unit that chooses only items that the hero sees.</summary>
public sealed class AIItemUnitTeamHero(AIAgent owner, Character puppet) : AIItemUnit(owner, puppet)
{
    public override bool IsItemNeed(Item item) => CheckItemValid(item) && item.Pos.XZSqrDistance(Puppet.Position) <= Puppet.VRange * Puppet.VRange;
}
