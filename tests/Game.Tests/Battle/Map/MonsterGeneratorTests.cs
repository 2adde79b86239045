using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.CharacterScript;
using Engine.Scenes;
using Xunit;
using static Game.Tests.Battle.MapOf;

namespace Game.Tests.Battle.Map;

/// <summary>Generators of monsters, in frames of 125 ms: eight frames are a second.</summary>
public sealed class MonsterGeneratorTests
{
    /// <summary>Events of the match, each with its tick: "8 came 1" is a monster of level 1 that appears in tick 8.</summary>
    readonly List<string> told = [];

    [Fact]
    public void FallenMonstersAreReplacedAfterAWhile()
    {
        using Match match = Start<RespawnMonsterGenerator>(generator =>
        {
            (generator.StartTime, generator.RespawnCdTime, generator.MaxCount) = (1, 2, 2);
            (generator.IsShowTip, generator.PresetTime) = (true, 1);
        });
        match.Step(30);
        // The first monster comes after StartTime, the second a full RespawnCdTime later. Then MaxCount is reached.
        Assert.Equal(["1 announced", "8 came 1", "18 announced", "24 came 1"], told);
        told.Clear();
        Fell(match, Targets(match)[0]);
        match.Step(20);
        Assert.Equal(["39 announced", "45 came 2"], told);
    }

    [Fact]
    public void MonstersAreCompletedAtTheListedTimes()
    {
        using Match match = Start<FixedTimeMonsterGenerator>(generator =>
            (generator.FixedTimes, generator.MaxCount, generator.IsShowTip, generator.PresetTime) = ([1, 1, 3, 4], 3, true, 1));
        match.Step(10);
        for (int i = 0; i < 2; i++) Fell(match, Targets(match)[0]);
        match.Step(30);
        Assert.Equal(["1 announced", "8 came 1", "8 came 1", "8 came 1", "17 announced", "24 came 1", "24 came 1"], told);
    }

    [Fact]
    public void EachLandingOfSurvivalIsAnnounced()
    {
        using Match match = Start<SurvivalMonsterGenerator>(generator => (generator.FixedTimes, generator.MaxCount, generator.PresetTime) = ([2, 4], 1, 1));
        match.Step(40);
        Assert.Equal(["9 announced", "16 came 1", "25 announced", "32 came 1"], told);
    }

    [Fact]
    public void AnExpiredMonsterIsAnnouncedAndMakesRoom()
    {
        using Match match = Start<RespawnMonsterGenerator>(generator =>
            (generator.MaxCount, generator.LifeTime, generator.LifeEndTipStringId, generator.LifeEndTipTime) = (2, 1, 7, 4));
        BattleEvents.MonsterGenerateFinishMsg.Register((seconds, text) => told.Add($"{match.Engine.Ticks} gone {seconds} {text}"));
        match.Step(2);
        Fell(match, Targets(match)[0]);
        match.Step(10);
        // Three monsters have come and one was beaten, so two expire.
        Assert.Equal(["0 came 1", "1 came 1", "2 came 1", "8 gone 4 7", "8 came 1", "10 gone 4 7", "10 came 1"], told);
    }

    [Fact]
    public void TheTrainingRangeHasElevenTargetsOneOfThemWalkingAndAKegThatBursts()
    {
        using var match = new Match().Add(hero: 1, camp: 1).OnMap(15).Start();
        match.Step(40);
        Assert.Equal(11, Targets(match).Count);
        var places = Targets(match).ConvertAll(static target => target.Position);
        match.Step(20);
        Assert.Single(Targets(match), target => !places.Contains(target.Position));
        Fell(match, Targets(match).Find(static target => target is Barrel)!);
        match.Step(30);
        Assert.Equal(3, Targets(match).FindAll(static target => target.CurrHP < target.MaxHP).Count);
        foreach (Character target in Targets(match)) Fell(match, target);
        match.Step(60);
        Assert.Equal(10, Targets(match).Count);
    }

    [Fact]
    public void AMonsterOfTheTrainingRangeShootsBack()
    {
        using var match = new Match().Add(hero: 1, camp: 1).OnMap(15).Start();
        match.Step(40);
        Character hero = Heroes.Of(match, 0), monster = Targets(match).Find(static target => target.CharacterID == 10210)!;
        List<bool> hurt = [];
        void Stay(int away)
        {
            hero.SetPosition(monster.Position + VInt3.right * away);
            hero.CurrHP = hero.MaxHP;
            match.Step(30);
            hurt.Add(hero.CurrHP < hero.MaxHP);
        }
        Stay(4);
        DamageTests.Hit(match, monster, 100, by: 0);
        Stay(4);
        Stay(14);
        Stay(4);
        Assert.Equal([false, true, false, true], hurt);
    }

    /// <summary>The rows hold: a map, and the only kind of character there whose fall gives experience. Targets give none.</summary>
    [Theory]
    [InlineData(15, 10210), InlineData(16, 10201)]
    public void MonstersGiveExperience(int map, int monster)
    {
        using var match = new Match().Add(hero: 1, camp: 1).OnMap(map).Start();
        match.Step(60);
        Character hero = Heroes.Of(match, 0);
        Assert.Equal([monster], Targets(match).Where(target =>
        {
            int before = hero.GetIOExp();
            Fell(match, target);
            return hero.GetIOExp() > before;
        }).Select(static target => target.CharacterID).Distinct());
    }

    /// <summary>Starts a match of one hero on a map with one generator.</summary>
    Match Start<T>(Action<T> setUp) where T : MonsterGenerator, new()
    {
        Match match = Heroes.Match(LevelMode.Team, 1);
        match.Setup.FrameInterval = 125;
        PoolManager.PreLoadCharacterActor = false;
        TableIOMonsterLevelScriptable.Use(Row(11, 1, 5), Row(12, 2, 100));
        Size(1, 1, map =>
        {
            var generator = new SceneObject("Generator").Add<T>();
            generator.InfoIds = [11, 99, 12];
            setUp(generator);
            map.MonsterGenerators.Add(generator);
        });
        match.Run.Frames();
        match.Start();
        BattleEvents.CountDownMonsterGenerate.Register((_, _, _, _, _) => told.Add($"{match.Engine.Ticks} announced"));
        BattleEvents.MonsterGenerate.Register((_, monster) => told.Add($"{match.Engine.Ticks} came {monster.Level}"));
        return match;

        static TableIOMonsterLevel Row(int id, int level, float end) =>
            new() { ID = id, CharacterID = Heroes.Hero, Level = level, EndTime = VFixedPoint.Create(end) };
    }

    static void Fell(Match match, Character monster)
    {
        monster.CurrHP = VFixedPoint.Zero;
        monster.Die(Heroes.Of(match, 0), null, Character.DieType.normal);
    }

    static List<Character> Targets(Match match)
    {
        var targets = new List<Character>();
        foreach (Character monster in match.Engine.GetCharacters(CharacterType.Monster))
            if (monster.Alive) targets.Add(monster);
        return targets;
    }
}
