using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.Framework;
using Engine.Running;
using Xunit;

namespace Game.Tests.Battle.Ai;

public sealed class FloorPathTests : IDisposable
{
    readonly Headless run = Headless.Start();

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    /// <summary>In each map "." is a free cell, "#" a wall, and the letters are the corners of the path in order, from its start to its end.</summary>
    [Theory]
    [InlineData("a....", ".....", "....b")]
    [InlineData("a.#..", "..#..", ".b..c")]
    [InlineData("a#d..", ".#.#.", "b.c#.", "####.")]
    public void TheWayIsStraightWhereABodyFits(params string[] map)
    {
        var marks = map.SelectMany((row, z) => row.Select((mark, x) => (mark, x, z)))
            .Where(cell => char.IsLetter(cell.mark)).OrderBy(cell => cell.mark).ToArray();
        Lay(map);
        Assert.Equal(marks.Select(cell => (cell.x, cell.z)), Way(marks[0].x, marks[0].z, marks[^1].x, marks[^1].z));
    }

    /// <summary>If the paths on the two halves of a map differed, one camp would have the shorter way around the wall.</summary>
    [Fact]
    public void PathsAreAlikeOnBothHalvesOfASymmetricMap()
    {
        Lay(["......", "..##..", "......"]);
        (int, int)[] there = Way(0, 1, 5, 1), back = Way(5, 1, 0, 1);
        Assert.Equal(there, back.Select(static corner => (5 - corner.Item1, 2 - corner.Item2)));
    }

    /// <summary>The test finds 500 random paths on a map on which every fourth cell is a wall.</summary>
    [Fact]
    public void EveryWayStaysOnFreeFloorAndLeadsAsNearAsItCan()
    {
        var chance = new System.Random(1);
        string[] map = [.. Enumerable.Range(0, 24).Select(_ => string.Concat(Enumerable.Range(0, 24).Select(_ => chance.Next(4) == 0 ? '#' : '.')))];
        Lay(map);
        var corners = new List<VInt3>();
        int arrived = 0;
        for (int i = 0; i < 500; i++)
        {
            VInt3 from = Place(), to = Place();
            FloorPaths.Find(from, to, corners);
            Assert.Equal(from, corners[0]);
            for (int leg = 1; leg < corners.Count; leg++)
            {
                for (int part = 0; part <= 50; part++)
                {
                    VInt3 at = VInt3.Lerp(corners[leg - 1], corners[leg], VFixedPoint.Create(part) / 50);
                    Assert.True(IsFree(at), $"{from} to {to}: in a wall at {at}");
                }
            }
            bool isThere = corners[^1] == to;
            if (isThere) arrived++;
            Assert.True(!isThere || FloorPaths.IsReachable(from, to));
        }
        Assert.InRange(arrived, 400, 500);

        bool IsFree(VInt3 at) => map[(int)at.z.ToInt][(int)at.x.ToInt] == '.';
        VInt3 Place()
        {
            VInt3 at;
            do at = MapOf.At(chance.Next(24) + 0.5f, chance.Next(24) + 0.5f); while (!IsFree(at));
            return at;
        }
    }

    [Fact]
    public void PathsFromOutsideTheMapLeadBackAndNoneLeadsOut()
    {
        Lay(["......", "......"]);
        Assert.Equal([(1, -3), (1, 0), (4, 0)], Way(1, -4, 4, 0));
        Assert.Equal((1, 0), Way(4, 0, 1, -4)[^1]);
    }

    static void Lay(string[] map)
    {
        MapDataHolder holder = MapOf.Size(map[0].Length, map.Length);
        for (int z = 0; z < map.Length; z++)
        {
            for (int x = 0; x < map[z].Length; x++)
                if (map[z][x] == '#') holder.FloorBlockArray[z][x].State = FloorBlockState.UNUSABLE;
        }
        FloorPaths.Read(holder);
    }

    static (int, int)[] Way(float fromX, float fromZ, float toX, float toZ)
    {
        var corners = new List<VInt3>();
        FloorPaths.Find(MapOf.At(fromX + 0.5f, fromZ + 0.5f), MapOf.At(toX + 0.5f, toZ + 0.5f), corners);
        return [.. corners.Select(corner => ((int)corner.x.ToInt, (int)corner.z.ToInt))];
    }
}
