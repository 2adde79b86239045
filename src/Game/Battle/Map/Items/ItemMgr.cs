using System.Collections.Generic;

namespace DravGame;

/// <summary>Manages all items on the battlefield, and finds out which character takes which.</summary>
public sealed partial class ItemMgr : BattleSystemBase
{
    /// <summary>Number of floor cells from a hero up to which it can take items.</summary>
    const int MaxAbsorbRadius = 4;

    /// <summary>Number of floor cells from a hero up to which it can take items while it attracts score balls.</summary>
    const int GreedyRadius = 12;

    static readonly VFixedPoint farthest = VFixedPoint.Create(10000); // squared

    readonly List<Item> items = [];
    readonly List<ItemGeneraterBase> generaters = [];
    int uidSequence;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        CreateGenerater(engine, MapDataHolder.Instance.Live()?.allCandyProducer ?? []);
        if (engine.RunWithScene) this.CallSafely(static items => items.PreLoadItems());
    }

    public override void OnUpdate(VFixedPoint dt)
    {
        for (int i = 0; i < generaters.Count; i++) generaters[i].UpdateOnTick(dt);
        // An item may be removed by its own update.
        for (int i = items.Count - 1; i >= 0; i--)
        {
            if (i < items.Count) items[i].UpdateOnTick(dt);
        }
        UpdateItemTest();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        for (int i = generaters.Count - 1; i >= 0; i--)
        {
            if (i < generaters.Count) generaters[i].Remove();
        }
        generaters.Clear();
        foreach (Item item in items) item.Release();
        items.Clear();
    }

    /// <summary>Creates an item; null for an ID without a row in the item table.</summary>
    public Item? CreateItem(eItemID id, VInt3 position, ItemGeneraterBase? generator = null)
    {
        if (TableItemInBattleScriptable.Get()?.GetData((int)id) is not { } row)
        {
            MDebug.LogError($"ItemID: {id} isn't contained in m_kItemInfos!");
            return null;
        }
        var item = new Item(Engine, row, position, this, generator);
        items.Add(item);
        BlockSmarter.FlagItemInBlockArray(item, true);
        this.CallSafely(static (items, item) => items.FireItemFx(item), item);
        return item;
    }

    public void RemoveItem(Item item)
    {
        BlockSmarter.FlagItemInBlockArray(item, false);
        items.Remove(item);
    }

    public int GenerateUniqueID() => uidSequence++;

    public Item? GetItemByUniqueId(int uniqueId) => items.Find(item => item.UniqueId == uniqueId);
    public List<Item> GetItemList() => items;

    public void AddItemGenerater(ItemGeneraterBase generator) => generaters.Add(generator);
    public void RemoveItemGenerater(ItemGeneraterBase generator) => generaters.Remove(generator);

    void CreateGenerater(BattleEngine engine, List<SceneObject> places)
    {
        generaters.Clear();
        foreach (SceneObject place in places)
            generaters.Add(new ItemGenerater(engine, eItemID.PVP_MiddleCandy, VFixedPoint.Create(15), new VInt3(place.Placement.Position)));
    }

    void UpdateItemTest()
    {
        foreach (Character hero in Engine.GetCharacters(CharacterType.Player))
        {
            if (hero.Alive) LookAround(hero);
        }
    }

    /// <summary>
    /// Begins to give the hero nearby items that need no request. Of the other items, the nearest is reported to the player, who can pick it up.
    /// </summary>
    void LookAround(Character hero)
    {
        bool mayPick = hero is { IsMainChar: true, IsOutOfBattle: true, IsPickingItem: false };
        Item? nearest = null;
        VFixedPoint least = farthest;
        BlockList cells = BlockSmarter.GetNeighborBlockWithItem(hero.Position,
            hero.IsStatsActive(CharacterStateType.AbsorbBall) ? GreedyRadius : MaxAbsorbRadius);
        for (int i = 0; i < cells.Count; i++)
        {
            var found = cells[i].CurrentItems;
            for (int j = 0; j < found.Count; j++)
            {
                Item item = found[j];
                if (item.HoldStatus != Item.ItemHoldStatus.Free) continue;
                if (!item.Info.IsPickable)
                {
                    if (item.ItemTestBase(hero)) item.StartHold(hero);
                }
                else if (mayPick) FindMinimalDistItem(item, hero, ref nearest, ref least);
            }
        }
        if (hero.IsMainChar) BattleEvents.FindMiniDistPickItem.Trigger(nearest);
    }

    static void FindMinimalDistItem(Item item, Character hero, ref Item? nearest, ref VFixedPoint least)
    {
        VFixedPoint distance = item.GetDistanceSqrt(hero);
        if (distance < least && item.IsInAbsorbCircle(hero)) (nearest, least) = (item, distance);
    }
}
