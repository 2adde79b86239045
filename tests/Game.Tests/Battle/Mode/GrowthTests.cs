using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.CharacterScript;
using Engine.Scenes;
using SmallMap;
using Xunit;

namespace Game.Tests.Battle.Mode;

/// <summary>Matches of all against all on the shipped map Millrace, in frames of a tenth of a second.</summary>
public sealed class GrowthTests : IDisposable
{
    const int Millrace = 3, Second = 10, Protection = 27;

    readonly Match match = new Match().OnMap(Millrace);
    readonly List<string> told = [];

    public void Dispose() => match.Dispose();

    /// <summary>
    /// Balls and monsters come some seconds after the start, from at most three generators a frame. The map's own rune points are left out.
    /// </summary>
    [Fact]
    public void TheMapFillsWithBallsAndMonsters()
    {
        Start(2);
        MapDataHolder.Instance!.RunesGenerators.Clear();
        match.Step(3 * Second);
        Assert.True(match.Engine.BuffMgr.IsCharacterHasBuff(Heroes.Of(match, 1), Protection));
        Assert.Equal((0, 0), (Balls(), Monsters().Count()));
        while (Monsters().Count() < 25)
        {
            int before = Balls();
            match.Step();
            Assert.InRange(Balls() - before, 0, 3);
        }
        match.Step(2 * Second);
        Assert.InRange(Balls(), 110, 120);
        Assert.False(match.Engine.BuffMgr.IsCharacterHasBuff(Heroes.Of(match, 1), Protection));
        Monsters().First().Die(Heroes.Of(match, 0), null, Character.DieType.normal);
        match.Step(2);
        Assert.Equal(25, Monsters().Count(monster => monster.Alive));
    }

    /// <summary>Heroes with equal experience stay in the order that the sort leaves, which is the same on every machine.</summary>
    [Fact]
    public void TheHeroWithMostExperienceIsFirst()
    {
        Start(3);
        BattleEvents.InBattleRankingReport.Register(ranking => told.Add(string.Join(' ', ranking.Ranks)));
        BattleEvents.InBattleAchievementSet.Register((kind, value, _, _) => { if (kind == InBattleAchieveType.RankInIO) told.Add("up to " + value); });
        Grow(5, 5, 6);
        match.Step(5);
        Grow(7, 5, 6);
        Grow(7, 5, 8);
        Assert.Equal(["3 2 1", "1 3 2", "up to 1", "2 3 1"], told);
        var ranking = match.Engine.MapScript.GetLogicComponent<GameLogicRanking>()!;
        Assert.Equal([-1, 2, -1], [ranking.GetRank(-1), ranking.GetRank(0), ranking.GetRank(3)]);
        Assert.Equal([-1, 2, 0], [ranking.GetPlayerByRank(0), ranking.GetPlayerByRank(1), ranking.GetPlayerByRank(2)]);
    }

    /// <summary>When the leader leaves the match, the next hero leads. Experience gained in the last frame still counts.</summary>
    [Fact]
    public void TheLeaderIsShownToAllInTheLastMinute()
    {
        Start(3, withScene: true);
        match.Run.Frames(3);
        Grow(0, 10, 0);
        Assert.Equal("", Leaders());
        match.Engine.Ticks = 245 * Second;
        Grow(0, 20, 30);
        Assert.Equal("2", Leaders());
        Grow(0, 40, 30);
        Assert.Equal("1", Leaders());
        Heroes.Of(match, 1).Die(null, null, Character.DieType.fall);
        match.Step();
        match.Engine.CharacterMgr.ReviveCharacter(Heroes.Of(match, 1));
        Assert.Equal("1", Leaders());
        match.Engine.CharacterMgr.InternalRemovePlayer(1);
        match.Step(2);
        Assert.Equal("2", Leaders());

        match.Engine.Ticks = 300 * Second;
        match.Step();
        Heroes.Of(match, 0).SetIOExp(50);
        match.Step();
        Assert.Equal((BattleEngine.EState.End, 1, 2), (match.Engine.State, match.Engine.MapScript.RankOf(0), match.Engine.MapScript.RankOf(2)));
    }

    /// <summary>
    /// Returns the players whose heroes are marked as leaders on the map. Only they may stand on the leader's ring, lose experience at the leader's rate and
    /// take less damage.
    /// </summary>
    string Leaders()
    {
        // The ring of the previous leader takes some frames to disappear.
        match.Run.Frames(20);
        Assert.Equal(Enumerable.Range(0, 3).Count(i => match.Engine.GetPlayerCharacter(i) is not null), World.All<CharacterIOGizmo>().Count);
        SmallMapMgr map = DravUIManager.Instance.m_BattleMainUI!.SmallMapManager!;
        bool Leads(Character hero)
        {
            bool isMarked = map.GetCharacterIndicator(hero.CharacterIndex)!.Tint == CharacterIndicator.TintType.Rank1st;
            Assert.Equal(isMarked, hero.Info.MaxDieExpDropRatio < VFixedPoint.One);
            Assert.Equal(isMarked, hero.Info[CharacterPropertyType.RS] > VFixedPoint.Zero);
            Assert.Equal(isMarked, hero.HudComp.IoGizmo!.Placement.Children.Any(ring => ring.Object.Name.StartsWith("Sun")));
            return isMarked;
        }
        return string.Join(' ', Enumerable.Range(0, 3).Where(i => match.Engine.GetPlayerCharacter(i) is { } hero && Leads(hero)));
    }

    [Fact]
    public void AFireBreaksOutAfterAMinute()
    {
        Start(2);
        GodFire fire = MapDataHolder.Instance!.GetMapEvent<GodFire>(DravGame.EventType.GodFire)!;
        match.Step(60 * Second - 5);
        Assert.Equal(GodFire.State.Disable, fire.GetState());
        match.Step(Second);
        Assert.Equal((GodFire.State.Waring, 5), (fire.GetState(), fire.Radius.ToFloat));
    }

    [Fact]
    public void ARobotStartsAtTheLevelOfItsBuilder()
    {
        const int tinker = 7, helper = 10010;
        match.Setup.Mode = LevelMode.IO;
        match.Add(tinker, camp: 1).Start(withScene: true);
        Grow(3750);
        Character builder = Heroes.Of(match, 0);
        var robot = builder.CreateSummon<EngineerRobot>(helper, CharacterType.Summon, false)!;
        long least = robot.MaxHP.ToInt;
        robot.SetOwner(builder);
        match.Step();
        Assert.Equal((11, 11, least * 120 / 100), (builder.Level, robot.Level, robot.CurrHP.ToInt));
    }

    void Grow(params int[] experience)
    {
        for (int i = 0; i < experience.Length; i++) Heroes.Of(match, i).SetIOExp(experience[i]);
        match.Step();
    }

    int Balls() => match.Engine.ItemMgr.GetItemList().Count(item => item.Info.ID == (int)eItemID.BaseScoreBall1);

    IEnumerable<Character> Monsters()
    {
        foreach (Character monster in match.Engine.GetCharacters(CharacterType.Monster)) yield return monster;
    }

    void Start(int players, bool withScene = false)
    {
        match.Setup.FrameInterval = 1000 / Second;
        match.Setup.Mode = LevelMode.IO;
        for (int i = 0; i < players; i++) match.Add(hero: 1, camp: i + 1);
        match.Start(withScene: withScene);
    }
}
