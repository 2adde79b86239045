using System;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Items;

public sealed class TalentAndSneakTests : IDisposable
{
    readonly Match match = Heroes.Match(LevelMode.Team, 1, 2);

    public void Dispose() => match.Dispose();

    [Fact]
    public void AnUnlockedLevelGivesOneOfItsTwoTalentsForTheWholeMatch()
    {
        BuffRows.Use(BuffRows.Row(7, 5), BuffRows.Row(8, 5), BuffRows.Row(9, 5));
        var choice = new TableIOExp { ID = 1004, Level = 4, KeyChoice = true, ChoiceBuff1 = 7, ChoiceBuff2 = 8 };
        match.Start();
        match.Engine.MapScript.TableInBattleExp = new TableIOExp1Scriptable();
        match.Engine.MapScript.TableInBattleExp.Add(choice, new TableIOExp { ID = 1003, Level = 3 });
        var talents = match.Engine.MapScript.GetLogicComponent<GameLogicInBattleTalents>()!;
        Character hero = Heroes.Of(match, 0);

        match.Command(0, FrameCommands.SelectTalentBuff(4, 7));
        match.Step();
        hero.PropertyComp.IOLevel = 3;
        Assert.False(talents.IsUnlocked(0, 3) || talents.IsUnlocked(0, 4) || talents.IsUnlocked(0, 99));
        hero.PropertyComp.IOLevel = 4;
        Assert.True(talents.IsUnlocked(0, 4));

        match.Run.Expect("attach talent, invalid buff id 9");
        foreach (int buff in new[] { 9, 8, 7 }) match.Command(0, FrameCommands.SelectTalentBuff(4, buff));
        match.Step(100);
        Assert.Equal((8, 1), (talents.GetTalent(0, 4)!.SelectedBuffId, talents.GetAttachedTalentCount(0)));
        hero.Die(null, null, Character.DieType.fall);
        match.Step();
        match.Engine.CharacterMgr.ReviveCharacter(hero);
        match.Step(100);
        Assert.Equal((1, 0), (match.Engine.BuffMgr.GetBuffCount(hero, 8), match.Engine.BuffMgr.GetBuffCount(hero, 7)));
    }

    /// <summary>The victim sees nobody. A sneak attack needs a second out of the victim's sight, and two seconds since the attack before.</summary>
    [Fact]
    public void AnUnseenAttackerMakesASneakAttack()
    {
        TableConstantScriptable.Use(Seconds(82, 1), Seconds(83, 2), Seconds(91, 0.5), Seconds(127, 0.5), Seconds(128, 1));
        TableMapScriptable.Get()!.GetData(1)!.SneakBuffID = 5;
        BuffRows.Use(BuffRows.Row(5, 10));
        match.Start();
        Character attacker = Heroes.Of(match, 0), victim = Heroes.Of(match, 1);
        victim.Info[CharacterPropertyType.VRange] = VFixedPoint.Zero;
        victim.SetPosition(MapOf.At(5, 0));
        var sneak = match.Engine.MapScript.GetLogicComponent<GameLogicSneak>()!;
        match.Step(10);
        Assert.False(sneak.CanSneak(attacker, victim));
        match.Step(30);
        Assert.Equal((true, false), (sneak.CanSneak(attacker, victim), sneak.CanSneak(victim, attacker)));

        victim.TakeDamage(new Damage { Caster = attacker, Amount = VFixedPoint.One });
        Assert.True(match.Engine.BuffMgr.IsCharacterHasBuff(victim, 5));
        Assert.False(sneak.CanSneak(attacker, victim));
        match.Step(20);
        Assert.False(sneak.CanSneak(attacker, victim));
        match.Step(60);
        Assert.True(sneak.CanSneak(attacker, victim));
    }

    static TableConstant Seconds(int row, double value) => new() { ID = row, Value = Heroes.Fixed(value) };
}
