using System;
using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Items;

/// <summary>Shipped charms whose effects only survival matches show.</summary>
public sealed class CharmTests : IDisposable
{
    readonly Match match = new Match().OnMap(8).Add(1, 1).Add(1, 1).Add(1, 2);

    public void Dispose() => match.Dispose();

    Character Hero => Heroes.Of(match, 0);
    Character Friend => Heroes.Of(match, 1);
    Character Enemy => Heroes.Of(match, 2);
    Character Monster => match.Engine.CharacterMgr.GetBegin(CharacterType.Monster)!;

    [Fact]
    public void CharmsDoWhatTheySay()
    {
        (int Charm, Func<VFixedPoint> Measure, float Without, float With)[] charms =
        [
            (22013, EnergyForDamage, 6, 18), (22013, EnergyForATakedown, 6, 18), (22014, StonesOfAHundredMonsters, 0, 50), (22015, HealedInTenSeconds, 0, 150),
            (22016, () => Hit(Hero, Monster), 100, 125), (22016, () => Hit(Monster, Hero), 100, 75), (22017, SecondsToHelpUp, 5, 3),
            (22018, EnergyInThirtySeconds, 24, 36), (22012, () => Hit(Hero, Enemy), 100, 140),
        ];
        match.Setup.Mode = LevelMode.Survival;
        match.Start();
        for (int i = 0; i < 3; i++) Heroes.Of(match, i).SetPosition(MapOf.At(20, 5 + i));
        Enemy.Info[CharacterPropertyType.VRange] = VFixedPoint.Zero;
        Seconds(24);
        foreach (var charm in charms) IsAbout(charm.Without, charm.Measure());
        foreach (var charm in charms)
        {
            match.Engine.MapScript.GetLogicComponent<GameLogicItemSystem>()!.PickItem(0,
                new Item(match.Engine, TableItemInBattleScriptable.Get()!.GetData(charm.Charm)!, default, match.Engine.ItemMgr, null));
            IsAbout(charm.With, charm.Measure());
        }
    }

    static void IsAbout(float expected, VFixedPoint found) => Assert.InRange(found.ToFloat, expected * 0.85f, expected * 1.15f);

    void Seconds(float seconds) => match.Step((int)(seconds / 0.066f));

    VFixedPoint EnergyForDamage() =>
        Gained(() => Enemy.TakeDamage(new Damage { Caster = Hero, Amount = VFixedPoint.Create(1000), BuffID = 1 }));

    VFixedPoint EnergyForATakedown() => Gained(() => BattleEvents.CharacterDie.Trigger(Enemy, Hero, new Damage { Caster = Hero, BuffID = 1 }, Hero));
    VFixedPoint EnergyInThirtySeconds() => Gained(() => Seconds(30));

    VFixedPoint Gained(Action how)
    {
        Enemy.CurrHP = Enemy.MaxHP;
        Hero.Info.Energy = VFixedPoint.Zero;
        how();
        return Hero.Info.Energy;
    }

    VFixedPoint HealedInTenSeconds()
    {
        Seconds(6);
        Hero.CurrHP = VFixedPoint.Create(500);
        Seconds(10);
        return Hero.CurrHP - VFixedPoint.Create(500);
    }

    VFixedPoint SecondsToHelpUp()
    {
        Seconds(3);
        Friend.TakeDamage(new Damage { Caster = Enemy, Amount = VFixedPoint.Create(10000) });
        Friend.DyingComp!.StartBeRevive(Hero);
        int from = match.Engine.Ticks;
        while (Friend.IsDying) match.Step();
        return match.Engine.Dt * (match.Engine.Ticks - from);
    }

    /// <summary>Counts the stones of level 2 in loot that has them only for heroes with the charm.</summary>
    VFixedPoint StonesOfAHundredMonsters()
    {
        const int TeamHouse = 10011;
        var before = match.Engine.ItemMgr.GetItemList().ToHashSet();
        for (int i = 0; i < 100; i++) match.Engine.ItemMgr.DropLootWhenUnitDie(TeamHouse, Monster, Hero, VFixedPoint.Zero, VFixedPoint.One);
        return VFixedPoint.Create(match.Engine.ItemMgr.GetItemList().Count(item => !before.Contains(item) && item.Info is { IsRuneStone: true, Level: 2 }));
    }

    static VFixedPoint Hit(Character from, Character to)
    {
        var damage = new Damage { Caster = from, Amount = VFixedPoint.Create(100) };
        to.ApplyDamageFormula(ref damage);
        return damage.Amount;
    }
}
