using System;
using System.Linq;
using System.Text;
using DravGame;
using Engine.Basics;
using Engine.Physics;
using Xunit;

namespace Game.Tests.Battle.Map;

/// <summary>Six heroes walk all over the shipped maps.</summary>
public sealed class ArenaWalkTests
{
    const int TrainingRange = 15, Heroes = 6;

    [Theory]
    [InlineData(4), InlineData(5), InlineData(6), InlineData(15)]
    public void HeroesGetAwayFromEveryPlaceButNotOffTheMap(int id)
    {
        using Match match = Start(id);
        MapDataHolder map = MapDataHolder.Instance!;
        var cells = map.FloorBlockArray.SelectMany(row => row.Array).Where(cell => cell.IsUsable()).ToArray();
        var way = new float[Heroes];
        var held = new Collider[1];
        foreach (var group in cells.Chunk(Heroes))
        {
            Array.Clear(way);
            for (int turn = 0; turn < 4; turn++)
            {
                for (int i = 0; i < group.Length; i++)
                {
                    // Heroes are hurt in the camp of their enemies.
                    Hero(match, i).CurrHP = Hero(match, i).MaxHP;
                    Hero(match, i).SetPosition(BlockSmarter.ConvertArrayPtToVint3Absolutely(group[i]));
                    match.Walk(i, Heading(turn * 90 + group[i].ArrayPt.Column * 7));
                }
                match.Step(10);
                for (int i = 0; i < group.Length; i++)
                {
                    Vec3 start = BlockSmarter.ConvertArrayPtToVint3Absolutely(group[i]).vec3, end = Hero(match, i).Position.vec3;
                    Assert.True(map.MapRange.Contains(new Vec2(end.X, end.Z)) && end.Y > -0.1f, $"{start} to {end}");
                    // A hero may stand in the gate of its own camp.
                    Assert.True(Rays.Holding(end + Vec3.Up * 0.51f, LayerManager.Mask.AllBlockMove, held) == 0
                        || held[0].Object.Get<ColliderCampFilter>()?.ShouldAffectCamp(Hero(match, i).Camp) == false, $"{start} to {end}, in {held[0]?.Name}");
                    way[i] += Vec3.Distance(start, end);
                }
            }
            for (int i = 0; i < group.Length; i++) Assert.True(way[i] > 3, $"stuck at {BlockSmarter.ConvertArrayPtToVint3Absolutely(group[i])}");
        }
    }

    /// <summary>In each corner of the map a hero walks against one wall, against the other, and then against both at once.</summary>
    [Theory]
    [InlineData(1), InlineData(6), InlineData(15)]
    public void CornersAreClosed(int id)
    {
        using Match match = Start(id);
        Rect range = MapDataHolder.Instance!.MapRange;
        Vec2[] corners = [new(range.X, range.Y), new(range.X, range.MaxY), new(range.MaxX, range.Y), new(range.MaxX, range.MaxY)];
        for (int i = 0; i < corners.Length; i++)
        {
            float right = i < 2 ? -1 : 1, ahead = i % 2 == 0 ? -1 : 1;
            Hero(match, i).SetPosition(MapOf.At(corners[i].X - right * 2, corners[i].Y - ahead * 2));
            foreach (var (x, z) in new[] { (right, 0f), (0f, ahead), (right, ahead), (right, ahead * 0.2f), (right * 0.2f, ahead) })
            {
                match.Walk(i, new VInt3(new Vec3(x, 0, z).Normalized));
                match.Step(15);
                Vec3 place = Hero(match, i).Position.vec3;
                Assert.True(range.Contains(new Vec2(place.X, place.Z)) && place.Y > -0.1f, $"{corners[i]}: {place}");
            }
        }
    }

    /// <summary>Plays the match again in another process, without the processor's vector instructions or without the two-step compilation.</summary>
    [Theory]
    [InlineData("DOTNET_EnableHWIntrinsic=0")]
    [InlineData("DOTNET_TieredCompilation=0")]
    public void EveryMachineWalksTheSameWay(string setting) => Assert.Equal(Keys(), ChildProcess.Run(Keys, setting));

    /// <summary>Returns the verify keys of all frames of a match of half a minute.</summary>
    static string Keys()
    {
        using Match match = Start();
        var chance = new System.Random(1);
        var keys = new StringBuilder();
        for (int frame = 0; frame < 450; frame++)
        {
            if (frame % 15 == 0)
                for (int i = 0; i < Heroes; i++) match.Walk(i, Heading(chance.Next(360)));
            match.Step();
            keys.Append(match.Engine.GetVerifyKey()).Append('\n');
        }
        return keys.ToString();
    }

    static Match Start(int map = TrainingRange)
    {
        var match = new Match().OnMap(map);
        // The rules of the training range neither end the match nor fire a gun.
        match.Run.Expect("TurretOccupyAI should be used in");
        TableMapScriptable.Get()!.GetData(map)!.MapScript = "OldTraningTest";
        for (int i = 0; i < Heroes; i++) match.Add(hero: 1, camp: 1 + i % 2);
        match.Start().Step();
        return match;
    }

    static Character Hero(Match match, int player) => match.Engine.GetPlayerCharacter(player)!;

    /// <summary>Returns the direction at an angle from the z axis, with the same bits on every machine.</summary>
    static VInt3 Heading(float degrees)
    {
        double angle = degrees * ExactMath.Pi / 180;
        return new VInt3(new Vec3((float)ExactMath.Sin(angle), 0, (float)ExactMath.Cos(angle)));
    }
}
