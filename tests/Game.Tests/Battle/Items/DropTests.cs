using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Items;

/// <summary>Air drops, loot and balls of experience on a bare map of 20 by 20 units.</summary>
public sealed class DropTests : IDisposable
{
    readonly Match match = Heroes.Match(LevelMode.IO, 1, 2);

    public DropTests()
    {
        MapOf.Size(20, 20, static map =>
        {
            var places = new AirDropArea[] { new() { Area = MapOf.Point(-5, 0) }, new() { Area = MapOf.Point(5, 0) } };
            (places[0].Area!.Object.Name, places[1].Area!.Object.Name) = ("Drop 1", "Drop 2");
            map.AirDropEvents.AddRange(
            [
                new() { IsTrigger = true, TriggerTime = VFixedPoint.One, AirDropContents = [(eItemID)1], DropAreas = [.. places] },
                // This air drop comes while the crates of the first one are still falling.
                new() { IsTrigger = true, TriggerTime = VFixedPoint.Create(3), AirDropContents = [(eItemID)1], DropAreas = [.. places] },
                new() { IsTrigger = true, TriggerTime = VFixedPoint.Create(10), AirDropContents = [(eItemID)1], DropAreas = [.. places] },
                new() { DropAreas = [.. places] },
            ]);
        });
        TableItemInBattleScriptable.Use([.. new[] { 1, 2, 8 }.Concat(Enumerable.Range(10001, 9)).Select(Ball)]);
    }

    public void Dispose() => match.Dispose();

    List<int> Ground => [.. match.Engine.ItemMgr.GetItemList().Select(static item => item.ItemId).Order()];

    [Fact]
    public void CratesFallWhereNoneLies()
    {
        match.Start();
        Heroes.Of(match, 0).SetPosition(MapOf.At(0, 9));
        Heroes.Of(match, 1).SetPosition(MapOf.At(0, 9));
        match.Step(90);
        Assert.Empty(Ground);
        match.Step(3);
        Assert.Equal([1, 1], Ground);
        Heroes.Of(match, 0).SetPosition(MapOf.At(5, 0));
        match.Step(20);
        Assert.Equal([1], Ground);
        Heroes.Of(match, 0).SetPosition(MapOf.At(0, 9));
        match.Step(150);
        Assert.Equal([1, 1, 1], Ground);
        Heroes.Of(match, 0).SetPosition(MapOf.At(5, 0));
        match.Step(300);
        Assert.Equal([1, 1], Ground);
    }

    /// <summary>
    /// Loot group 1 gives one item 1. Group 2 gives group 3 twice, and so three items 2 each time. Entries without a weight never fall.
    /// </summary>
    [Fact]
    public void LootFallsByItsTables()
    {
        TableLootScriptable.Use(new TableLoot
        { ID = 1, GroupAmount = 2, GroupID1 = 1, Probability1 = VFixedPoint.One, GroupID2 = 2, Probability2 = Heroes.Fixed(0.999) });
        TableLootGroupScriptable.Use(
            new TableLootGroup { ID = 1, ItemAmount = 2, ItemID1 = 1, Amount1 = 9, ItemID2 = 1, Amount2 = 1, Weight2b = 5 },
            new TableLootGroup { ID = 2, GroupType = TableLootGroup.OfGroups, ItemAmount = 1, ItemID1 = 3, Amount1 = 2, Weight1b = 1 },
            new TableLootGroup { ID = 3, ItemAmount = 1, ItemID1 = 2, Amount1 = 3, Weight1b = 1 });
        match.Start();
        match.Engine.ItemMgr.DropLootWhenUnitDie(1, Heroes.Of(match, 1), Heroes.Of(match, 0), VFixedPoint.Zero, VFixedPoint.Two);
        Assert.Equal([1, 2, 2, 2, 2, 2, 2], Ground);
        Item first = match.Engine.ItemMgr.GetItemList()[0];
        Assert.False(first.CanBeEaten);
        match.Step(20);
        Assert.True(first.CanBeEaten || !first.Alive);
    }

    /// <summary>Who falls in a leap leaves balls of experience, or the things in the bag. Up in the air nobody could take them.</summary>
    [Fact]
    public void WhatIsDroppedInTheAirLiesOnTheFloor()
    {
        match.Start();
        Character leaper = Heroes.Of(match, 1);
        leaper.SetPosition(new VInt3(0, 5, 0));
        match.Engine.ItemMgr.CreateRandomItem(match.Engine, (eItemID)1, leaper, VFixedPoint.One, VFixedPoint.Two, null, false);
        match.Engine.ItemMgr.CreateItemWithRandomPos(match.Engine, leaper, (eItemID)2);
        // Monsters leave their loot right below them.
        leaper.SetPosition(MapOf.At(0, 0).AddV3Y(VFixedPoint.Create(1.4f)));
        leaper.IsFalling = true;
        match.Engine.ItemMgr.CreateRandomItem(match.Engine, (eItemID)8, leaper, VFixedPoint.One, VFixedPoint.Zero, null, false);
        Assert.Equal([1, 2, 8], Ground);
        Assert.All(match.Engine.ItemMgr.GetItemList(), static item => Assert.True(item.Pos.y < VFixedPoint.One, $"{item.Pos}"));
    }

    /// <summary>
    /// The rows hold: kills as "killer>victim" ("s" is a summon of player 0), what the last victim has left of 1000 points of experience, and what its
    /// killer gains. The victim loses half, and balls fall for that half and another fifth. A killer who takes revenge gets the half as well.
    /// In "1>0 1>0 0>1", player 1 kills player 0 twice, and then player 0 takes revenge.
    /// </summary>
    [Theory]
    [InlineData("0>1", 500, 0), InlineData("1>0 1>0 0>1", 500, 500), InlineData("1>1", 500, 0), InlineData("s>1", 500, 0)]
    public void TheDeadLoseExperience(string kills, int left, int gained)
    {
        TableCharacterScriptable.Get()!.GetData(Heroes.Hero)!.IsDieBall = true;
        TableIOLevelSubScriptable.Use(new TableIOLevelSub { DropRatio = VFixedPoint.One });
        TableIOLootRatioScriptable.Use(new TableIOLootRatio { Level = 1, LootRatio = VFixedPoint.Create(50) });
        TableIOScriptable.Use(new TableIO { Num = 100, Hundred = 1 });
        match.Start(new MatchEngine { Rules = new IoMode() });
        string[] all = kills.Split(' ');
        foreach (string kill in all)
        {
            Character dead = Heroes.Of(match, kill[2] - '0');
            Character killer = kill[0] == 's' ? Heroes.Of(match, 0).CreateSummon<Summon>(Heroes.Summon, CharacterType.Summon, false)!
                : Heroes.Of(match, kill[0] - '0');
            foreach (Item item in match.Engine.ItemMgr.GetItemList().ToList()) item.Die();
            killer.SetIOExp(0);
            dead.SetIOExp(1000);
            dead.Die(killer, null, Character.DieType.fall);
            if (kill != all[^1]) dead.Alive = true;
            else Assert.Equal((left, killer == dead ? left : gained), (dead.GetIOExp(), killer.GetIOExp()));
        }
        Assert.Equal(kills == "1>1" ? [8, 8, 8, 8, 8, 8, 8, 8] : [8, 8, 8, 8, 8, 8, 8, 8, 10009], Ground);
    }

    static TableItemInBattle Ball(int id) => new()
    {
        ID = id, ItemType = (int)eItemType.ScoreBall, AdsorbRadius = VFixedPoint.One, Time = VFixedPoint.Create(1000),
    };
}
