using System;
using DravGame;
using Engine.Motion;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle.Mode;

/// <summary>A hero walks up to each stall of the fair and uses what stands there.</summary>
public sealed class FairTests : IDisposable
{
    readonly Match match = new Match().Add(hero: 1, camp: 1).Add(hero: 4, camp: 2).OnMap(16);

    public FairTests() => match.Start();

    Character Hero => Heroes.Of(match, 0);

    public void Dispose() => match.Dispose();

    [Fact]
    public void TheSpringThrowsToTheEndOfItsStall()
    {
        StandAt(-25, 11, seconds: 4);
        Assert.InRange(Hero.Position.z.ToFloat, 14, 17);
        Assert.True(Hero.IsOnGround);
    }

    [Fact]
    public void TheBeltCarriesAndItsEndLetsGo()
    {
        StandAt(-17, 12, seconds: 1);
        Assert.InRange(Hero.Position.x.ToFloat, -15, -13);
        match.Step(60);
        Assert.InRange(Hero.Position.x.ToFloat, -12, -11);
    }

    [Fact]
    public void TheDoorOpensForAWhile()
    {
        match.Step(60);
        StandAt(-5, 11, seconds: 0.1f);
        match.Walk(0, VInt3.forward);
        match.Step(7);
        Assert.True(Hero.Position.z < VFixedPoint.Create(12.5f));
        match.Step(16);
        Assert.True(Hero.Position.z > VFixedPoint.Create(13.5f));
        Assert.True(World.Find("Map/Door area/Door")!.Get<ClipPlayer>()!.IsPlaying("Door_Kai"));
    }

    [Fact]
    public void TheGateLeadsAcrossItsStall()
    {
        StandAt(15, 12.5f, seconds: 2);
        Assert.Equal(MapOf.At(15, 16.5f), Hero.Position.SetV3Y(VFixedPoint.Zero));
    }

    [Fact]
    public void TheSwitchSendsTheFerry()
    {
        var area = World.Find("Map/Switch")!.Get<PlayerControllableArea>()!;
        Placement ferry = World.Find("Map/One-way ferry/Plate")!.Placement;
        match.Step(300);
        float rest = ferry.Position.X;
        StandAt(-5, 1, seconds: 0.2f);
        match.Command(0, FrameCommands.OccupyTrigger(area.AreaID));
        match.Step(40);
        Assert.Equal((Hero, area), (area.Owner, Hero.ControllingTrigger));
        match.Command(0, FrameCommands.ActiveTrigger(area.AreaID));
        match.Step(20);
        Assert.NotEqual(rest, ferry.Position.X);
        Assert.Null(Hero.ControllingTrigger);
    }

    [Fact]
    public void APlayerWhoLosesTheSwitchCannotTriggerIt()
    {
        var area = World.Find("Map/Switch")!.Get<PlayerControllableArea>()!;
        match.Step(100);
        foreach (int player in new[] { 0, 1 })
        {
            Heroes.Of(match, player).SetPosition(MapOf.At(-5, 1));
            match.Command(player, FrameCommands.OccupyTrigger(area.AreaID));
            match.Step(40);
            Assert.Equal([player == 0 ? area : null, player == 1 ? area : null], [Hero.ControllingTrigger, Heroes.Of(match, 1).ControllingTrigger]);
        }
    }

    /// <summary>The guard wakes when a hero enters, walks up and fires, and goes home when the hero has left.</summary>
    [Fact]
    public void TheGuardWakesWalksAndFires()
    {
        match.Step(80);
        VInt3 home = new(World.Find("Map/Guard/Home")!.Placement.Position);
        StandAt(5, 1, seconds: 3);
        Assert.True(Lookout().Position.XZSqrDistance(home) > VFixedPoint.One);
        StandAt(5, 1, seconds: 5);
        Assert.True(Hero.CurrHP < Hero.MaxHP);
        StandAt(-27, -20, seconds: 18);
        Assert.True(Lookout().Position.XZSqrDistance(home) < VFixedPoint.Half);
        Assert.False(World.Find("Map/Guard")!.Get<GuardTowerArea>()!.MonsterDataList[0].IsMoving);
    }

    [Fact]
    public void TheLookoutSeesForItsCampUntilItsTimeIsOver()
    {
        match.Step();
        Character guard = Lookout();
        StandAt(15, 1, seconds: 4);
        Assert.Equal(Hero.Camp, Lookout().Camp);
        StandAt(-27, -20, seconds: 12);
        Assert.Equal(guard, Lookout());
    }

    [Fact]
    public void TheRadarShowsEverybodyElse()
    {
        Character enemy = Heroes.Of(match, 1);
        enemy.SetPosition(MapOf.At(-27, -20));
        StandAt(25, 1, seconds: 1);
        Assert.False(enemy.IsExposedToCamp(Hero.Camp));
        match.Step(45);
        Assert.Equal((true, false), (enemy.IsExposedToCamp(Hero.Camp), Hero.IsExposedToCamp(enemy.Camp)));
    }

    /// <summary>A rune works on the hero who steps on it.</summary>
    [Fact]
    public void RunesLieAtTheStartOfTheRange()
    {
        Character hero = Hero;
        match.Step(30);
        var bonus = hero.GetSkillBySlot(1)!.Info.Buff;
        int experience = hero.GetIOExp();
        StandAt(-28, -26.4f, seconds: 1);
        Assert.Equal(experience + 315, hero.GetIOExp());
        StandAt(-26, -26.4f, seconds: 4);
        Assert.InRange(hero.GetIOExp(), experience + 345, experience + 405);
        match.Engine.BuffMgr.AddBuff(null, hero, 30066, 0, false);
        StandAt(-24, -26.4f, seconds: 1);
        Assert.True(bonus.StdDamage > VFixedPoint.Zero);
        Assert.True(hero.IsStatsActive(CharacterStateType.Silenced));
        StandAt(-22, -26.4f, seconds: 1);
        Assert.False(hero.IsStatsActive(CharacterStateType.Silenced));
    }

    /// <summary>Returns the newest summon of the match.</summary>
    Character Lookout() => match.Engine.CharacterMgr.GetBegin(CharacterType.Summon)!;

    void StandAt(float x, float z, float seconds)
    {
        Hero.SetPosition(MapOf.At(x, z));
        match.Step((int)(seconds / 0.066f));
    }
}
