using System.Collections.Generic;
using DravGame;
using Xunit;

namespace Game.Tests.Battle;

public sealed class LifeAndDeathTests
{
    [Fact]
    public void HealthIsWholeAndTellsOfChangesOnly()
    {
        using var match = Heroes.Start(1);
        Character hero = Heroes.Of(match, 0);
        int told = 0;
        BattleEvents.CharacterHpUpdate.Register(_ => told++);
        hero.CurrHP = Heroes.Fixed(50.5);
        Assert.Equal((VFixedPoint.Create(50), 1), (hero.CurrHP, told));
        hero.CurrHP = Heroes.Fixed(50.25);
        hero.CurrHP = VFixedPoint.Create(500);
        Assert.Equal((hero.MaxHP, 2), (hero.CurrHP, told));
    }

    [Fact]
    public void TheShareOfHealthOutlastsAnotherMaximum()
    {
        using var match = Heroes.Start(1);
        Character hero = Heroes.Of(match, 0);
        hero.CurrHP = VFixedPoint.Create(50);
        hero.Info.Buff[CharacterPropertyType.HPMax] = VFixedPoint.Create(100);
        Assert.Equal(100, hero.CurrHP.ToInt);
        hero.Info.Buff[CharacterPropertyType.HPMax] = VFixedPoint.Create(-100);
        Assert.Equal((VFixedPoint.Zero, VFixedPoint.Zero), (hero.CurrHP, hero.HpPercent));
    }

    [Fact]
    public void SummonsDieBeforeTheirOwnerNewestFirst()
    {
        using var match = Heroes.Start(1);
        Character hero = Heroes.Of(match, 0);
        Character older = hero.CreateSummon<Summon>(Heroes.Summon, CharacterType.Summon, false)!;
        Character newer = hero.CreateSummon<Summon>(Heroes.Summon, CharacterType.Summon, false)!;
        Assert.Same(newer, hero.GetSummon<Summon>(1));
        var dead = new List<Character>();
        BattleEvents.CharacterDie.Register((who, _, _, _) => dead.Add(who));
        DamageTests.Hit(match, hero, 100);
        Assert.Equal([newer, older, hero], dead);
        Assert.Empty(hero.GetSummons());
    }

    [Fact]
    public void ASummonLastsForItsTime()
    {
        using var match = Heroes.Start(1);
        Summon summon = Heroes.Of(match, 0).CreateSummon<Summon>(Heroes.Summon, CharacterType.Summon, false)!;
        Character? killedBy = null;
        BattleEvents.CharacterDie.Register((_, killer, _, _) => killedBy = killer);
        summon.SetLifeTime(VFixedPoint.One);
        match.Step(15);
        Assert.True(summon.Alive);
        match.Step();
        Assert.False(summon.Alive);
        // Not by its owner, whose talents would answer.
        Assert.Equal((null, summon), (summon.SummonOwner, killedBy));
    }

    [Fact]
    public void AHeroBelowHeightMinusTenDies()
    {
        using var match = Heroes.Start(1);
        Character hero = Heroes.Of(match, 0);
        hero.SetPosition(new VInt3(0, -10, 0));
        match.Step();
        Assert.True(hero.Alive);
        hero.SetPosition(new VInt3(0, -11, 0));
        match.Step();
        Assert.False(hero.Alive);
    }

    [Fact]
    public void ATeamOfSurvivorsGoesDownOneByOneAndDiesTogether()
    {
        using var match = Heroes.Match(LevelMode.Survival, 1, 1, 2).Start();
        TableCharacterDyingScriptable.Use(new TableCharacterDying { ID = 1, DeadTime = VFixedPoint.Create(30) });
        Character first = Heroes.Of(match, 0), second = Heroes.Of(match, 1), loner = Heroes.Of(match, 2);
        DamageTests.Hit(match, first, 100);
        DamageTests.Hit(match, first, 100);
        Assert.Equal((true, true, 1L), (first.Alive, first.IsDying, first.CurrHP.ToInt));
        DamageTests.Hit(match, loner, 100);
        Assert.False(loner.Alive);
        DamageTests.Hit(match, second, 100);
        Assert.False(second.Alive);
        match.Step();
        Assert.False(first.Alive);
    }
}
