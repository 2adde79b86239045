using System;
using DravGame;
using DravGame.Framework;
using Xunit;
using static DravGame.BattleUtilities;

namespace Game.Tests.Battle;

/// <summary>Whether points lie in an area. Its edges matter: clients that disagree about them run apart.</summary>
public sealed class BattleUtilitiesTests : IDisposable
{
    static readonly VFixedPoint half = VFixedPoint.Half, one = VFixedPoint.One, two = VFixedPoint.Two, three = VFixedPoint.Create(3);

    public void Dispose() => StaticState.Reset();

    [Theory]
    [InlineData(0, 2, 0, true), InlineData(0, 2.01f, 0, false)]
    public void Spheres(float x, float y, float z, bool isIn) => Assert.Equal(isIn, InSphere(At(x, y, z), VInt3.zero, two));

    [Theory]
    [InlineData(2.5f, 1, 0, true), InlineData(2.51f, 1, 0, false), InlineData(0, -1.01f, 0, false)]
    public void Cylinders(float x, float y, float z, bool isIn) => Assert.Equal(isIn, InCylinder(At(x, y, z), half, VInt3.zero, two, one));

    [Theory]
    [InlineData(1, 0, 1.73f, true), InlineData(1.73f, 0, 1, false), InlineData(0, 1, 3.5f, true), InlineData(0, 0, 3.51f, false)]
    [InlineData(0, 1.01f, 1, false), InlineData(0, 0, 0, true), InlineData(0, 0, -0.01f, false)]
    public void SectorsOfNinetyDegrees(float x, float y, float z, bool isIn) =>
        Assert.Equal(isIn, InSector(At(x, y, z), half, VInt3.zero, VInt3.forward, three, one, VFixedPoint.Create(90)));

    [Theory]
    [InlineData(0, 0, 0, true), InlineData(0, 0, -0.01f, false), InlineData(1.5f, 1, 3.5f, true), InlineData(-1.51f, 0, 1, false)]
    [InlineData(0, 0, 3.51f, false), InlineData(0, -1.01f, 1, false)]
    public void BoxesReachForward(float x, float y, float z, bool isIn) =>
        Assert.Equal(isIn, InRect(At(x, y, z), half, VInt3.zero, VInt3.forward, VInt3.up, three, one, one));

    /// <summary>
    /// The rows hold: x and y of a shot along z, its start and end, and whether it hits. The shield at (0, 1, 5) reaches two units to
    /// each side and three up, and has no lower edge.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 4, 6, true), InlineData(0, 0, 5, 6, false), InlineData(0, 0, 4, 5, true), InlineData(0, 0, 3, 4.9f, false)]
    [InlineData(2, 4, 4, 6, true), InlineData(2.01f, 4, 4, 6, false), InlineData(0, 4.01f, 4, 6, false), InlineData(0, -50, 4, 6, true)]
    [InlineData(0, 0, 5, 5, false)]
    public void ShieldsStopWhatCrossesThem(float x, float y, float fromZ, float toZ, bool isHit)
    {
        VInt3 shield = At(0, 1, 5), from = At(x, y, fromZ), to = At(x, y, toZ);
        bool result = SegmentRectPlaneTest(shield, VInt3.forward, VInt3.right, two, three, from - shield, to - from, out VInt3 impact);
        Assert.Equal((isHit, isHit ? At(x, y, 5) : VInt3.zero), (result, impact));
    }

    [Fact]
    public void CampsHaveTheirBits()
    {
        Assert.True(CheckCampMask(GetCampMask(3) | GetCampMask(5), 3));
        Assert.False(CheckCampMask(GetCampMask(3), 4));
        Assert.False(CheckCampMask(-1, 31));
    }

    [Theory]
    [InlineData(0, "plain"), InlineData(5, "first"), InlineData(6, "third"), InlineData(9, "plain")]
    public void SkinsHaveCuesOfTheirOwn(int skin, string cue)
    {
        TableCMTControlScriptable.Use(new TableCMTControl
        { ID = 1, CMT = "plain", SkinID1 = 5, CMT1 = "first", SkinID2 = 5, CMT2 = "second", SkinID3 = 6, CMT3 = "third" });
        Assert.Equal(cue, GetSkinRelatedFxPath(1, skin));
        Assert.Equal("", GetSkinRelatedFxPath(2, skin));
    }

    [Fact]
    public void AShotMeetsTheShieldsOfTheCampsItIsMeantFor()
    {
        using var match = new Match().Start();
        Character wall = match.Engine.CharacterMgr.Spawn(10102, 2, CharacterType.Shield, At(0, 0, 5), VInt3.forward, false)!;
        Assert.True(SegmentShieldSweep(match.Engine, At(0, 1, 0), At(0, 1, 10), GetCampMask(2), out VInt3 impact, out Character? met));
        Assert.Equal((At(0, 1, 5), wall), (impact, met));
        Assert.False(SegmentShieldSweep(match.Engine, At(0, 1, 0), At(0, 1, 10), GetCampMask(1), out _, out met));
        Assert.Null(met);
    }

    [Fact]
    public void PushesAddUpOrTakeOver()
    {
        using var match = new Match().Add(hero: 4, camp: 1).Start();
        Character hero = match.Engine.GetFocusedCharacter()!;
        Push(hero, VInt3.forward, one, false, true);
        Push(hero, VInt3.right, one, true, false);
        Assert.Equal((VInt3.forward + VInt3.right, VInt3.right), (hero.Velocity, hero.GetBuffState<PushState>(CharacterStateType.Push)!.PushVelocity));
        Assert.All([CharacterStateType.CannotRotate, CharacterStateType.Crippled, CharacterStateType.ForceStopWalk, CharacterStateType.MoonWalking],
            state => Assert.True(hero.IsStatsActive(state)));
        Push(hero, VInt3.up, one, false, true);
        Assert.Equal(VInt3.up, hero.Velocity);
        Assert.Equal((1, 0), (GetAlivePlayerCount(match.Engine, 1), GetAlivePlayerCount(match.Engine, 2)));
    }

    static VInt3 At(float x, float y, float z) => new(VFixedPoint.Create(x), VFixedPoint.Create(y), VFixedPoint.Create(z));
}
