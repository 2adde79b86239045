using System;
using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Map;

/// <summary>Heroes on the shipped maps.</summary>
public sealed class ArenaTests
{
    const int Occupation = 1, TrainingRange = 15, Fair = 16;

    [Fact]
    public void HeroesComeToTheirCampsInTurnAndLookAhead()
    {
        using var match = Start(Occupation, 1, 2, 1, 2);
        Assert.Equal(["-26 0", "26 0", "-25 -3", "25 3"], Enumerable.Range(0, 4).Select(i => Place(match, i)));
        Assert.Equal([1, -1, 1, -1], Enumerable.Range(0, 4).Select(i => (int)Heroes.Of(match, i).FaceDirection.x.ToInt));
        Assert.All(Enumerable.Range(0, 4), i => Assert.Equal(i % 2 == 0, match.Engine.IsInSight(Heroes.Of(match, 0), Heroes.Of(match, i))));
    }

    [Fact]
    public void WhereverTheFloorIsFreeAHeroStands()
    {
        using var match = Start(Occupation, 1);
        Character hero = Heroes.Of(match, 0);
        foreach (FloorBlock cell in MapDataHolder.Instance!.FloorBlockArray.SelectMany(row => row.Array).Where(cell => cell.IsUsable()))
        {
            VInt3 place = BlockSmarter.ConvertArrayPtToVint3(cell);
            hero.SetPosition(place);
            // Heroes are hurt in the camp of their enemies.
            hero.CurrHP = hero.MaxHP;
            match.Step(4);
            VInt3 way = hero.Position - place;
            Assert.True(way.SetV3Y(VFixedPoint.Zero).magnitude.ToFloat < 0.45f && MathF.Abs(way.y.ToFloat) < 0.35f, $"{cell.ArrayPt}: {place} {hero.Position}");
        }
    }

    [Fact]
    public void GrassHidesFromThoseOutside()
    {
        using var match = Start(Occupation, 1, 2);
        (Character seeker, Character hider) = (Heroes.Of(match, 0), Heroes.Of(match, 1));
        Assert.True(Sees(seeker, -2, hider, 0.5f));
        Assert.False(Sees(seeker, -2, hider, 3));
        Assert.True(match.Engine.IsInSight(hider, seeker));
        Assert.True(Sees(seeker, 2, hider, 4));
        Assert.True(Sees(seeker, 2, hider, 8));

        // Both heroes stand in the side lane, where the thicket reaches from x = 1 to x = 5.
        bool Sees(Character viewer, float x, Character target, float otherX)
        {
            viewer.SetPosition(new VInt3(new(x, 0, 12)));
            target.SetPosition(new VInt3(new(otherX, 0, 12)));
            match.Step(2);
            return match.Engine.IsInSight(viewer, target);
        }
    }

    [Fact]
    public void APlatformCarriesWhoStandsOnIt()
    {
        using var match = Start(Fair, 1);
        Character rider = Heroes.Of(match, 0);
        rider.SetPosition(new VInt3(new(-27, 0.4f, 2)));
        match.Step(20);
        Assert.InRange(rider.Position.x.ToFloat, -25, -24);
        match.Step(30);
        Assert.InRange(rider.Position.x.ToFloat, -22.7f, -22.5f);
        match.Step(60);
        Assert.InRange(rider.Position.x.ToFloat, -27.1f, -26.9f);
        Assert.InRange(rider.Position.y.ToFloat, 0.38f, 0.41f);
    }

    [Fact]
    public void OneMonsterAtATimeStandsWhereTheyFallFromTheSky()
    {
        using var match = Start(Fair, 1);
        foreach (int seconds in new[] { 60, 60 })
        {
            match.Step(seconds * 15);
            Assert.Single(match.Engine.CharacterMgr.GetAllCharacters().Values,
                static monster => monster is { Type: CharacterType.Monster, Alive: true } && (monster.Position - new VInt3(new(-15, 0, -7.75f))).magnitude < VFixedPoint.One);
        }
    }

    [Fact]
    public void AWarmFrameAllocatesNothing()
    {
        using var match = Start(TrainingRange, 1, 2, 1, 2, 1, 2);
        var frame = new FrameOpers();
        for (int i = 0; i < 6; i++)
            frame.PlayerOps.Add(new PlayerOper
            { Index = i, MovementOper = new MovementOper { MoveDir = Heroes.Of(match, i).FaceDirection, IsValidDrag = true } });
        // The last items of the training range come after fifteen seconds.
        Run(250);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Run(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Run(int frames)
        {
            for (int i = 0; i < frames; i++) match.Engine.Tick(frame, false, 1);
        }
    }

    static Match Start(int map, params int[] camps)
    {
        var match = new Match().OnMap(map);
        foreach (int camp in camps) match.Add(hero: 1, camp);
        match.Start().Step();
        return match;
    }

    static string Place(Match match, int player) =>
        $"{MathF.Round(Heroes.Of(match, player).Position.x.ToFloat)} {MathF.Round(Heroes.Of(match, player).Position.z.ToFloat)}";
}
