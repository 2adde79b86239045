using System;
using System.Collections.Generic;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Items;

/// <summary>The shipped items that heroes use out of their bags.</summary>
public sealed class PropTests
{
    /// <summary>By id of an item: whether its effect shows on the hero who has used it, or on the enemy beside him.</summary>
    static readonly Dictionary<int, Func<Character, Character, bool>> effects = new()
    {
        [17] = static (hero, _) => hero.Position.z > VFixedPoint.Create(7.5f),
        [18] = static (hero, _) => hero.Position.y > VFixedPoint.Create(3),
        [30006] = static (hero, _) => hero.CurrHP > hero.MaxHP * VFixedPoint.Half,
        [30010] = static (hero, _) => Summoned(hero) is { VRange.ToFloat: > 5 },
        [30014] = static (_, enemy) => enemy.IsStatsActive(CharacterStateType.Crippled),
        [30018] = static (_, enemy) => enemy.IsStatsActive(CharacterStateType.ReduceHeight)
            && VInt3.DistanceXZ(enemy.Position, MapOf.At(0, -1)) > VFixedPoint.One,
        [30027] = static (_, enemy) => enemy.CurrHP < enemy.MaxHP,
        [30033] = static (hero, _) => hero.Position.y > VFixedPoint.Create(3),
        [30034] = static (hero, _) => Summoned(hero)?.IsStatsActive(CharacterStateType.Untargettable) == true,
        [30035] = static (hero, _) => hero.Position.z > VFixedPoint.Create(1.5f),
        [30036] = static (hero, _) => hero.IsStatsActive(CharacterStateType.Transparent),
        [30037] = static (hero, _) => hero.CurrHP > hero.MaxHP * VFixedPoint.Half,
        [30040] = static (hero, _) => hero.CurrHP > hero.MaxHP * VFixedPoint.Half,
        [30046] = static (hero, _) => Array.FindAll([30046, 30102, 30103], buff => hero.Engine.BuffMgr.IsCharacterHasBuff(hero, buff)).Length == 1,
    };

    public static TheoryData<int, float> Uses => new()
    {
        { 17, 0.5f }, { 18, 0.7f }, { 30006, 3 }, { 30010, 1 }, { 30014, 2.6f }, { 30018, 0.6f }, { 30027, 3 }, { 30033, 0.7f }, { 30034, 1 },
        { 30035, 1 }, { 30036, 1 }, { 30037, 3 }, { 30040, 3 }, { 30046, 1 },
    };

    [Theory, MemberData(nameof(Uses))]
    public void APropWorksOnceForEachUse(int id, float seconds)
    {
        using Match match = Start(id, out Item prop);
        int uses = prop.RemainTimes;
        match.Command(0, FrameCommands.UseItem(0));
        match.Step((int)(seconds / 0.066f));
        Assert.True(Works(match, id));
        Assert.Equal(uses - 1, prop.RemainTimes);
        Assert.Equal(uses > 1, match.Engine.MapScript.GetLogicComponent<GameLogicItemSystem>()!.GetInventory(0)!.GetItem(0) is not null);
    }

    /// <summary>Each movement of the aimed ultimate breaks the use of a prop off. The milkshake (30040) and the rocket pack (30033) have worked by then.</summary>
    [Theory]
    [InlineData(30040)]
    [InlineData(30033)]
    public void APropThatWorksAtOnceIsUsedUpAtOnce(int id)
    {
        using Match match = Start(id, out Item prop);
        int uses = prop.RemainTimes;
        Heroes.Of(match, 0).Info.Energy = VFixedPoint.Create(100);
        match.Use(0, 4, InputType.Down, VInt3.forward);
        match.Step();
        match.Command(0, FrameCommands.UseItem(0));
        for (int i = 0; i < 10; i++)
        {
            match.Use(0, 4, InputType.Drag, VInt3.forward);
            match.Step();
        }
        Assert.Equal((true, uses - 1), (Works(match, id), prop.RemainTimes));
    }

    /// <summary>Gives a prop to a hero with half the health, who stands with the back to an enemy.</summary>
    static Match Start(int id, out Item prop)
    {
        Match match = new Match().Add(hero: 1, camp: 1).Add(hero: 4, camp: 2).OnMap(16);
        match.Start();
        Character hero = Heroes.Of(match, 0);
        match.Step(5);
        hero.SetPosition(MapOf.At(0, 0));
        hero.SetFaceDirection(VInt3.forward);
        Heroes.Of(match, 1).SetPosition(MapOf.At(0, -1));
        match.Step(3);
        hero.CurrHP = hero.MaxHP * VFixedPoint.Half;
        prop = new Item(match.Engine, TableItemInBattleScriptable.Get()!.GetData(id)!, default, match.Engine.ItemMgr, null);
        Assert.True(match.Engine.MapScript.GetLogicComponent<GameLogicItemSystem>()!.PickItem(0, prop));
        return match;
    }

    static bool Works(Match match, int id) => effects[id](Heroes.Of(match, 0), Heroes.Of(match, 1));

    static Character? Summoned(Character hero) => hero.Engine.CharacterMgr.GetBegin(CharacterType.Summon);
}
