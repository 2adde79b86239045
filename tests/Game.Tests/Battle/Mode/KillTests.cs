using System.Collections.Generic;
using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Mode;

public sealed class KillTests
{
    [Fact]
    public void TwoKillsMakeAnEnemyTheTargetOfRevenge()
    {
        using var match = Heroes.Start(1, 2, 2);
        var kills = match.Engine.MapScript.GetLogicComponent<GameLogicKill>()!;
        var told = new List<int>();
        BattleEvents.MainPlayerRevengeTargetUpdate.Register(told.Add);
        Kill(match, 1, 0);
        Assert.Equal(-1, kills.GetRevengeTargetIndex(0));
        Kill(match, 0, 1);
        Kill(match, 1, 0);
        Assert.Equal(-1, kills.GetRevengeTargetIndex(0));
        Kill(match, 1, 0);
        Assert.Equal(1, kills.GetRevengeTargetIndex(0));
        Kill(match, 0, 1);
        // Once player 0 has taken revenge on player 1, the kills by player 1 count from zero again.
        Kill(match, 1, 0);
        Assert.Equal(-1, kills.GetRevengeTargetIndex(0));
        Kill(match, 2, 0);
        Kill(match, 2, 0);
        BattleEvents.InBattlePlayerRemove.Trigger(Heroes.Of(match, 2));
        Assert.Equal([1, -1, 2, -1], told);
        Assert.Equal(8, kills.m_TotalKillCount);
    }

    [Fact]
    public void KillsThatFollowQuicklyAreCountedTogether()
    {
        using var match = Heroes.Start(1, 2, 2);
        var kills = match.Engine.MapScript.GetLogicComponent<GameLogicKill>()!;
        var ended = new List<(int, int)>();
        BattleEvents.CharactercKillRecordBroadcast.Register((_, _, _) =>
            ended.Add((kills.GetKillRecord(0)!.Count, kills.GetKillRecord(0)!.CountinusCount)));
        // The start of the match must not pass for a kill.
        match.Step(200);
        Kill(match, 0, 1);
        match.Step(181); // 11.9 seconds
        Kill(match, 0, 2);
        match.Step(182); // 12.0 seconds
        Kill(match, 0, 1);
        Kill(match, 0, 0);
        Kill(match, 1, 0);
        Assert.Equal([(1, 1), (2, 2), (3, 1), (0, 1)], ended);
    }

    [Fact]
    public void ARowTellsOfTheCountsInItsRange()
    {
        using Match match = Heroes.Match(LevelMode.Team, 1);
        TableBattleInfomationScriptable.Use(
            new TableBattleInfomation { ID = 1, InfoType = 5, Args = [1, 2] }, new TableBattleInfomation { ID = 2, InfoType = 4, Args = [3, 5] },
            new TableBattleInfomation { ID = 3, InfoType = 4, Args = [4, 9] }, new TableBattleInfomation { ID = 4, InfoType = 7, Args = [0, 9] });
        match.Start();
        var kills = match.Engine.MapScript.GetLogicComponent<GameLogicKill>()!;
        Assert.Equal(1, kills.GetAchievementItem(InBattleAchieveType.FirstKill, 1)?.ID);
        Assert.Equal(2, kills.GetAchievementItem(InBattleAchieveType.TotalKill, 4)?.ID);
        Assert.Equal(3, kills.GetAchievementItem(InBattleAchieveType.TotalKill, 5)?.ID);
        Assert.Null(kills.GetAchievementItem(InBattleAchieveType.TotalKill, 2));
    }

    /// <summary>The players are a killer, a helper, a team-mate far away and two victims. A kill is worth 200 points of experience.</summary>
    [Fact]
    public void AKillGivesExperienceToTheWholeSide()
    {
        using Match match = Heroes.Match(LevelMode.Team, 1, 1, 1, 2, 2);
        TableCharacterScriptable.Get()!.GetData(Heroes.Hero)!.Type = 1;
        TableIOLevelSubScriptable.Use(
            new TableIOLevelSub { ExpRateTB = VFixedPoint.One }, new TableIOLevelSub { LevelSub = 1, ExpRateTB = VFixedPoint.Half });
        match.Start(new MatchEngine { Rules = new OldTraningTest() });
        match.Engine.MapScript.TableInBattleExp = new TableIOExpScriptable();
        match.Engine.MapScript.TableInBattleExp.Add(new TableIOExp { ID = Heroes.Hero * 1000 + 1, ExpDrop = 200 });
        match.Step();
        Heroes.Of(match, 2).SetPosition(new VInt3(300, 0, 0));

        DamageTests.Hit(match, Heroes.Of(match, 3), 10, by: 1);
        AssertGains(0, 3, 200 + 200 + 59, 119 + 59, 0);
        // The second death in a row is worth 30 less, and only half to a hero one level above the victim.
        Heroes.Of(match, 1).PropertyComp.IOLevel = 2;
        AssertGains(0, 3, 170 + 50, 25, 0);
        AssertGains(1, 3, 41, 70 + 20, 0);
        // A victim who has killed twice is worth 60 points of experience more.
        Kill(match, 3, 2);
        Kill(match, 3, 2);
        AssertGains(0, 3, 260 + 77, 38, 0);
        // An event handler that is told of gained experience may kill another hero at once.
        bool isKilling = false;
        BattleEvents.CharacterExpCahnged.Register(hero =>
        {
            if (isKilling || hero != Heroes.Of(match, 0)) return;
            isKilling = true;
            Kill(match, 3, 2);
            isKilling = false;
        });
        AssertGains(0, 3, 170 + 50, 25, 0);

        void AssertGains(int killer, int victim, params int[] gains)
        {
            int[] before = [Exp(0), Exp(1), Exp(2)];
            Kill(match, killer, victim);
            int[] after = [Exp(0), Exp(1), Exp(2)];
            Assert.Equal(gains, after.Zip(before, static (now, then) => now - then));
        }

        int Exp(int player) => Heroes.Of(match, player).GetIOExp();
    }

    [Theory]
    [InlineData(1), InlineData(4), InlineData(16)]
    public void AKillGivesExperienceInMatchesOfTeams(int map)
    {
        using Match match = new Match().OnMap(map).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2).Start();
        match.Step();
        int before = Heroes.Of(match, 0).GetIOExp();
        Kill(match, 0, 1);
        Assert.True(Heroes.Of(match, 0).GetIOExp() > before);
    }

    /// <summary>Lets one player kill another, who is alive again at once and has no attackers in its damage log.</summary>
    static void Kill(Match match, int killer, int victim)
    {
        Character dead = Heroes.Of(match, victim);
        dead.Die(Heroes.Of(match, killer), null, Character.DieType.normal);
        dead.Alive = true;
        System.Array.Clear(dead.TakeDamageLog);
    }
}
