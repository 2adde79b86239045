namespace DravGame;

// Lets items fall to the ground: out of bags, from dead characters, and as loot.
public sealed partial class ItemMgr
{
    /// <summary>Distance, in units of the world, that dropped items keep from the edges of a floor cell.</summary>
    static readonly VFixedPoint margin = VFixedPoint.Create(0.33f);

    /// <summary>Largest difference in height, in units of the world, between the start and the landing of a thrown item.</summary>
    static readonly VFixedPoint mostStep = VFixedPoint.Create(1.5f);

    /// <summary>Speed of thrown items in units of the world per second.</summary>
    const int ThrowSpeed = 10;

    /// <summary>Returns a random point on a free cell near a character; the character's own place when there is none.</summary>
    public static VInt3 GenerateDropPoint(BattleEngine engine, Character character)
    {
        int from = GameConst.ConstKeyPlayerItemLootMinRadius.Whole, to = GameConst.ConstKeyPlayerItemLootMaxRadius.Whole;
        VInt3 place = PlaceOf(character);
        BlockList free = BlockSmarter.GetNeighborBlockWithoutItem(place, from, to, true, false);
        return free.Count == 0 ? place : BlockSmarter.ConvertArrayPtToVint3(free[engine.RandomGenerator.Range(0, free.Count)], margin);
    }

    /// <summary>Drops an item out of a bag. The item keeps its remaining uses, and disappears after a while.</summary>
    public Item? DropPlayerItem(BattleEngine engine, Character character, Item? existing)
    {
        if (existing is null || DropPlayerItem(engine, character, existing.Info) is not { } item) return null;
        item.RemainTimes = existing.RemainTimes;
        item.SetLifeTime(VFixedPoint.Create(existing.Info.DisappearTime));
        return item;
    }

    /// <summary>Drops a new item beside a character.</summary>
    public Item? DropPlayerItem(BattleEngine engine, Character character, TableItemInBattle row) =>
        CreateItemWithRandomPos(engine, character, (eItemID)row.ID);

    public Item? CreateItemWithRandomPos(BattleEngine engine, Character player, eItemID id)
    {
        VInt3 place = GenerateDropPoint(engine, player);
        Item? item = CreateItem(id, place);
        if (item is not null) this.CallSafely(static (items, from, item) => items.FireDropFx(from, item), player, item);
        return item;
    }

    /// <summary>Throws a new item from a dead character to a random place between <paramref name="minR"/> and <paramref name="maxR"/> units away.</summary>
    /// <param name="forKiller">True to let the item fly to the killer as soon as it has landed.</param>
    public Item? CreateRandomItem(BattleEngine engine, eItemID id, Character dead, VFixedPoint minR, VFixedPoint maxR, Character? killer, bool forKiller)
    {
        VInt3 place = PlaceOf(dead);
        if (maxR > VFixedPoint.Zero) place = GetRandomPtInRange(engine, place, minR, maxR);
        if (place == BlockSmarter.InvalidPt || CreateItem(id, place) is not { } item) return null;
        this.CallSafely(static (items, from, item) => items.FireDropFx(from, item), dead, item);
        AddWaitForCmtEndFunc(dead, item, killer, forKiller);
        return item;
    }

    public static VInt3 GetRandomPtInRange(BattleEngine engine, VInt3 src, VFixedPoint rMin, VFixedPoint rMax)
    {
        VInt3 place = BlockSmarter.NewRandomWalkablePtWithRadius(engine, src, engine.RandomGenerator.Range(rMin, rMax));
        return place == BlockSmarter.InvalidPt || (place.y - src.y).Abs() > mostStep ? src : place;
    }

    /// <summary>Keeps a thrown item from being taken until it has landed.</summary>
    public static void AddWaitForCmtEndFunc(Character dead, Item item, Character? killer, bool forKiller)
    {
        item.CanBeEaten = false;
        VFixedPoint flight = (item.Pos - dead.Position).magnitude / ThrowSpeed + VFixedPoint.Half;
        item.WaitForCmtEnd = new WaitFrames(flight, () =>
        {
            if (forKiller && killer is not null) item.StartAbsorbing(killer);
            else item.CanBeEaten = true;
        });
        item.WaitForCmtEnd.SetRunStart(false);
    }

    /// <summary>
    /// Drops the loot of a dead character around the body, between <paramref name="rangeMin"/> and <paramref name="rangeMax"/> units away.
    /// </summary>
    public void DropLootWhenUnitDie(int lootId, Character dead, Character? killer, VFixedPoint rangeMin, VFixedPoint rangeMax)
    {
        if (LootDraw.RowOf(Engine, lootId) is not { } loot) return;
        for (int i = 1; i <= loot.GroupAmount; i++)
        {
            if (LootDraw.IsDrawn(Engine, loot, i)) DropLootByGroupId(loot.GetGroupID(i), dead, killer, rangeMin, rangeMax);
        }
    }

    public void DropLootByGroupId(int groupId, Character dead, Character? killer, VFixedPoint rangeMin, VFixedPoint rangeMax)
    {
        if (TableLootGroupScriptable.Get()?.GetData(groupId) is not { } group) return;
        VFixedPoint quality = killer?.Info[CharacterPropertyType.LootQuality] ?? VFixedPoint.Zero;
        if (LootDraw.PickEntry(Engine, group, quality) is not (> 0 and var entry)) return;
        for (int i = 0; i < group.GetAmount(entry); i++)
        {
            if (group.GroupType == TableLootGroup.OfGroups) DropLootByGroupId(group.GetItemID(entry), dead, killer, rangeMin, rangeMax);
            else CreateRandomItem(Engine, (eItemID)group.GetItemID(entry), dead, rangeMin, rangeMax, null, false);
        }
    }

    /// <summary>
    /// Returns the position from which a character's items fall. For a character in the air, this is the floor below: items do not fall by themselves, and
    /// nobody could reach one that hangs high up.
    /// </summary>
    static VInt3 PlaceOf(Character character)
    {
        VInt3 floor = BlockSmarter.GetFloorBelow(character.Position);
        return character.IsFalling || (floor.y - character.Position.y).Abs() > mostStep ? floor : character.Position;
    }
}
