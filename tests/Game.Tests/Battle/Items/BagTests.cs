using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Items;

/// <summary>Items in the bags of two enemies on a bare map. The effect of an item is the buff with the item's id.</summary>
public sealed class BagTests : IDisposable
{
    const int Flask = 1, Horn = 2, Charm = 3, Talent = 4, Useless = 5;

    readonly Match match = Heroes.Match(LevelMode.Survival, 1, 2);
    readonly GameLogicItemSystem items;

    public BagTests()
    {
        MapOf.Size(20, 20);
        TableConstantScriptable.Use(new TableConstant { ID = 69, Value = VFixedPoint.One }, new TableConstant { ID = 89, Value = VFixedPoint.Create(3) },
            new TableConstant { ID = 90, Value = VFixedPoint.One });
        TableItemInBattleScriptable.Use(
            [Row(Flask, eItemType.Props, uses: 2, stacks: true), Row(Horn, eItemType.Props, uses: -1), Row(Charm, eItemType.Props),
                Row(Useless, eItemType.Props, buff: 99),
            Row(Talent, eItemType.TalentStone), .. Stones()]);
        BuffRows.Use([.. Enumerable.Range(1, 70).Select(static id => BuffRows.Row(id, 1000))]);
        match.Start(new MatchEngine { Rules = new SurvivalMode() });
        items = match.Engine.MapScript.GetLogicComponent<GameLogicItemSystem>()!;
    }

    CharacterInventory Bag => items.GetInventory(0)!;
    Character Hero => Heroes.Of(match, 0);

    public void Dispose() => match.Dispose();

    /// <summary>
    /// The rows hold: ids of the items that a hero takes, and its inventory: three shortcuts, a place for a stone of each of the six colours,
    /// and the rest. A stone's id is its colour and its level: of "31 32 31" the second stone is worn, and the others stay in the bag.
    /// </summary>
    [Theory]
    [InlineData("1 1", "1 . . | . . . . . . |"), InlineData("3 3 2 1 3", "3 3 2 | . . . . . . | 1 3"), InlineData("4 5", "5 . . | . . . . . . |")]
    [InlineData("31 32 31", ". . . | . . 32 . . . | 31 31"), InlineData("12 11", ". . . | 12 . . . . . | 11"), InlineData("61 69", ". . . | . . . . . 61 | 69")]
    public void AnItemGoesWhereItIsOfMostUse(string taken, string bag)
    {
        foreach (string id in taken.Split(' ')) Give(int.Parse(id));
        Assert.Equal(bag, Text(Bag));
        Assert.All(Worn(), stone => Assert.True(Has(stone.ItemId)));
        Assert.All(Bag.GetItem(9) is { Info.IsRuneStone: true } spare ? [spare] : Array.Empty<Item>(), stone => Assert.False(Has(stone.ItemId)));
    }

    [Fact]
    public void UsesRunOutAndTheNextItemMovesUp()
    {
        foreach (int id in new[] { Flask, Charm, Horn, Charm }) Give(id);
        Assert.True(Use(0));
        Assert.False(Use(2)); // No item can be used for a second after another.
        match.Step(16);
        Assert.True(Use(0));
        Assert.Equal("3 3 2 | . . . . . . |", Text(Bag));
        match.Step(16);
        Assert.True(Use(2));
        match.Step(16);
        Assert.Equal("3 3 2 | . . . . . . |", Text(Bag));
        Assert.Equal((1, 2), (Count(Flask).Pick, Count(Flask).Use));
    }

    [Fact]
    public void AHornRestsAfterItsUse()
    {
        TableItemInBattleScriptable.Get()!.GetData(Horn)!.ItemCD = VFixedPoint.Two;
        Give(Horn);
        Assert.True(Use(0));
        match.Step(16);
        Assert.False(Use(0));
        match.Step(16);
        Assert.True(Use(0));
    }

    [Fact]
    public void DroppedItemsTakeTheirEffectsAlong()
    {
        Give(Horn);
        Give(11);
        Assert.True(Use(0) && Has(Horn) && Has(11));
        Assert.True(items.DropItem(0, 0) && items.DropItem(0, 3));
        Assert.False(Has(Horn) || Has(11));
    }

    /// <summary>Otherwise players would renew an item by dropping it.</summary>
    [Fact]
    public void ADroppedItemKeepsItsUsesAndDisappearsAfterAWhile()
    {
        TableItemInBattle row = TableItemInBattleScriptable.Get()!.GetData(Flask)!;
        (row.Time, row.DisappearTime, row.BlinkTime) = (VFixedPoint.Create(99), 4, VFixedPoint.One);
        Give(Flask);
        Assert.True(Use(0) && items.DropItem(0, 0));
        match.Step(55);
        Assert.Equal(1, Assert.Single(match.Engine.ItemMgr.GetItemList()).RemainTimes);
        match.Step(10);
        Assert.Empty(match.Engine.ItemMgr.GetItemList());
    }

    [Fact]
    public void AnItemWithoutEffectIsNotUsedUp()
    {
        Give(Useless);
        Assert.False(Use(0));
        Give(Flask);
        Hero.Die(null, null, Character.DieType.fall);
        Give(Flask);
        Assert.False(Use(0) || Use(1));
    }

    [Theory]
    [InlineData(false, "2 . . | . . . . . . |")]
    [InlineData(true, ". . . | . . . . . . |")]
    public void ABallThatIsTakenByTheWayBreaksPickingUpOff(bool isBallThere, string bag)
    {
        TableItemInBattleScriptable.Get()!.GetData(Horn)!.CaptureTime = VFixedPoint.One;
        TableItemInBattleScriptable.Get()!.GetData(Charm)!.ItemType = (int)eItemType.ScoreBall;
        Heroes.Of(match, 1).SetPosition(MapOf.At(5, 5));
        match.Step(150);
        match.Command(0, FrameCommands.StartPickItem(Lay(Horn).UniqueId));
        match.Step(2);
        if (isBallThere) Lay(Charm);
        match.Step(20);
        Assert.Equal(bag, Text(Bag));

        Item Lay(int id) => match.Engine.ItemMgr.CreateItem((eItemID)id, Hero.Position)!;
    }

    /// <summary>Other clients may send a command to exchange the items in any two slots of a bag.</summary>
    [Fact]
    public void StonesAreNotExchangedLikeFlasks()
    {
        foreach (int id in new[] { 11, 12, Flask }) Give(id);
        string before = Text(Bag);
        foreach (var (from, to) in new[] { (3, 9), (9, 3), (3, 0), (0, 9), (0, 200), (200, 0) })
            match.Command(0, FrameCommands.SetShortcut(from, to));
        match.Step();
        Assert.Equal(before, Text(Bag));
    }

    // The rows hold: what a hero has, what the killer has (null: the hero fell by itself), and what then lies on the ground: the item of the lowest level, a
    // copy of an unlocked talent stone, new stones, one of the hero's own, and a new one in the killer's weakest colour. New stones are of levels 3 to 5, of
    // which only 13 and 15 exist here.
    [Theory]
    [InlineData("3 2 11 32", "3", "2 4 13 32 13")]
    [InlineData("11 32", "11 32 62", "4 13 32 13")]
    [InlineData("27 12 31", "22", "4 13 27")]
    [InlineData("27 12 32", null, "4 13 13 27")]
    [InlineData("27 37 12", "11 32 37", "4 15 15 27 15")]
    [InlineData("37 12", "37 21", "4 13 12")]
    public void TheFallenLeaveStonesForTheirKiller(string bag, string? killer, string ground)
    {
        TableItemInBattleScriptable.Get()!.Add(Stone(1, 3, 3), Stone(1, 5, 5), Stone(2, 7, 7), Stone(3, 7, 7));
        TableConstantScriptable.Get()!.GetData(89)!.Value = VFixedPoint.One;
        match.Engine.MapScript.GetLogicComponent<GameLogicInBattleTalents>()!.GetTalents(0)![0] = new TalentRecord();
        foreach (string id in bag.Split(' ')) Give(int.Parse(id));
        foreach (string id in killer?.Split(' ') ?? []) Give(int.Parse(id), player: 1);
        Hero.Die(killer is null ? null : Heroes.Of(match, 1), null, Character.DieType.fall);
        Assert.Equal(ground, string.Join(' ', Ground().Select(static item => item.ItemId)));

        match.Engine.CharacterMgr.ReviveCharacter(Hero);
        Assert.All(Worn(), stone => Assert.True(Has(stone.ItemId)));
    }

    /// <summary>
    /// Two players pick up, drop, move and use items at random, and die now and then. The rows hold: the random seed, and the frames
    /// that it takes to pick up an item.
    /// </summary>
    [Theory]
    [InlineData(1, 0), InlineData(2, 0), InlineData(3, 0), InlineData(4, 0), InlineData(5, 2), InlineData(6, 2), InlineData(7, 4)]
    public void NoItemIsDoubledOrGone(int seed, int captureFrames)
    {
        foreach (TableItemInBattle row in TableItemInBattleScriptable.Get()!.GetAllData().Values) row.CaptureTime = match.Engine.Dt * captureFrames;
        var chance = new System.Random(seed);
        int[] kinds = [Horn, Charm, 11, 12, 11, 21, 31, 32, 61, 69, Horn, Charm];
        foreach (int kind in kinds)
            match.Engine.ItemMgr.CreateItem((eItemID)kind, MapOf.At(chance.Next(-2, 3), chance.Next(-2, 3)))!.SetLifeTime(VFixedPoint.Create(10000));
        for (int i = 0; i < 600; i++)
        {
            int player = chance.Next(2), slot = chance.Next(14);
            Character hero = Heroes.Of(match, player);
            switch (chance.Next(6))
            {
                case 0 when Ground().Where(static item => item.HoldStatus == Item.ItemHoldStatus.Free).ToList() is { Count: > 0 } free:
                    Item wanted = free[chance.Next(free.Count)];
                    hero.SetPosition(wanted.Pos);
                    match.Command(player, FrameCommands.StartPickItem(wanted.UniqueId));
                    break;
                case 1: match.Command(player, FrameCommands.DropItem(slot)); break;
                case 2: match.Command(player, FrameCommands.SetShortcut(slot, chance.Next(4))); break;
                case 3 when items.GetInventory(player)!.GetItem(slot)?.ItemId != Charm: match.Command(player, FrameCommands.UseItem(slot)); break;
                case 4 when i % 10 == 0 && hero.Alive:
                    hero.Die(Heroes.Of(match, 1 - player), null, Character.DieType.fall);
                    hero.Alive = true;
                    break;
            }
            match.Step();
            IEnumerable<Item> all = [.. Ground(), .. InBag(0), .. InBag(1)];
            Assert.Equal(kinds.Order(), all.Distinct().Select(static item => item.ItemId).Order());
            Assert.All([0, 1], index => Assert.All(InBag(index).Where(static item => item.Info.IsRuneStone), stone =>
                Assert.True(!items.GetInventory(index)!.IsEquiped(stone) || items.GetInventory(index)!.GetItemIndex(stone) == 2 + stone.Info.Color)));
        }
        Assert.InRange(match.Engine.Stats.GetPlayerStats(0)!.Items.Values.Sum(static count => count.Pick), 10, 300);
    }

    void Give(int id, int player = 0) =>
        items.PickItem(player, new Item(match.Engine, TableItemInBattleScriptable.Get()!.GetData(id)!, default, match.Engine.ItemMgr, null));

    bool Use(int slot) => items.UseItem(0, slot);
    bool Has(int buff) => match.Engine.BuffMgr.IsCharacterHasBuff(Hero, buff);
    ItemStatsRecord Count(int id) => match.Engine.Stats.GetPlayerStats(0)!.Items[id];
    IEnumerable<Item> Worn() => Enumerable.Range(3, 6).Select(Bag.GetItem).OfType<Item>();

    /// <summary>Items that lie on the ground, also those that a hero is picking up.</summary>
    IEnumerable<Item> Ground() => match.Engine.ItemMgr.GetItemList().Where(static item => item.HoldStatus != Item.ItemHoldStatus.HoldFinish);

    IEnumerable<Item> InBag(int player) => Enumerable.Range(0, items.GetInventory(player)!.Count).Select(items.GetInventory(player)!.GetItem).OfType<Item>();

    static string Text(CharacterInventory bag)
    {
        string[] all = [.. Enumerable.Range(0, bag.Count).Select(i => bag.GetItem(i)?.ItemId.ToString() ?? ".")];
        return $"{string.Join(' ', all[..3])} | {string.Join(' ', all[3..9])} | {string.Join(' ', all[9..])}".TrimEnd();
    }

    static TableItemInBattle Row(int id, eItemType type, int uses = 1, bool stacks = false, int buff = 0) => new()
    {
        ID = id, ItemType = (int)type, Level = id, Times = VFixedPoint.Create(uses), CanStack = stacks, BuffIDs = [buff == 0 ? id : buff],
        AdsorbRadius = VFixedPoint.One, DisappearTime = 10000, Time = VFixedPoint.Create(10000),
    };

    /// <summary>Returns the rows of stones in six colours: two levels of each colour, and one stone of another sort.</summary>
    static IEnumerable<TableItemInBattle> Stones() =>
        Enumerable.Range(1, 6).SelectMany(static colour => new[] { Stone(colour, 1, 1), Stone(colour, 2, 2), Stone(colour, 9, 2, sort: 1) });

    static TableItemInBattle Stone(int colour, int number, int level, int sort = 0) => new()
    {
        ID = 10 * colour + number, ItemType = (int)eItemType.Equip, Color = colour, Level = level, SubType = sort, RuneBuffIDs = 10 * colour + number,
        AdsorbRadius = VFixedPoint.One, DisappearTime = 10000, Time = VFixedPoint.Create(10000),
    };
}
