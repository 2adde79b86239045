using System.Collections.Generic;
using System.Linq;
using DravGame;
using Engine.Scenes;
using Xunit;
using static Game.Tests.Battle.MapOf;

namespace Game.Tests.Battle.Mode;

/// <summary>Where heroes appear and come back. All clients must choose the same places.</summary>
public sealed class SpawnerTests
{
    [Fact]
    public void ACampTakesAGroupAndItsHeroesFollowEachOther()
    {
        using var match = Heroes.Match(LevelMode.Survival, 1, 2);
        Rules(BirthRule.BySpawnPoints, default);
        Size(1, 1, map =>
        {
            map.UseGroupSpwanPoint = true;
            map.HeroSpwanPoints = [.. Enumerable.Range(0, 4).Select(group => Group(group * 100))];
        });
        var spawner = match.Start().Engine.MapScript.SpawnLogic;
        VInt3 first = Heroes.Of(match, 0).Position, other = Heroes.Of(match, 1).Position;
        Assert.NotEqual(first, other);
        Assert.Equal((0, 0), (first.x.ToInt % 100, other.x.ToInt % 100));
        Assert.Equal(first + VInt3.right, spawner.GetBirthPos(1, out _));
        Assert.Equal(other + VInt3.right, spawner.GetBirthPos(2, out _));
        Assert.Equal(first + VInt3.right * 2, spawner.GetBirthPos(1, out _));

        static Placement Group(int x)
        {
            Placement group = Point(x, 0);
            for (int i = 0; i < 3; i++) Point(x + i, 0, group);
            return group;
        }
    }

    /// <summary>
    /// The rows hold: the number of spawn points, and how many of them are used. The last ten points used are left out, and so is a point
    /// with a hero near it while there is a choice.
    /// </summary>
    [Theory]
    [InlineData(10, 1), InlineData(11, 11), InlineData(13, 13)]
    public void FreePointsAreUsedInTurn(int points, int places)
    {
        using var match = Heroes.Match(LevelMode.IO, 1);
        Rules(BirthRule.BySpawnPoints, default);
        Size(1, 1, map => map.HeroSpwanPoints = [.. Enumerable.Range(1, points).Select(i => Point(i * 50, 0))]);
        var spawner = match.Start().Engine.MapScript.SpawnLogic;
        Heroes.Of(match, 0).SetPosition(At(0, 500));
        var met = new List<VInt3>();
        for (int i = 0; i < points * 4; i++) met.Add(spawner.GetBirthPos(1, out _));
        Assert.Equal(places, met.Distinct().Count());
        if (points > 10) Assert.All(met.Skip(10).Index(), next => Assert.DoesNotContain(next.Item, met.Skip(next.Index).Take(10)));

        if (points != 13) return;
        Heroes.Of(match, 0).SetPosition(met[0]);
        for (int i = 0; i < 40; i++) Assert.NotEqual(met[0], spawner.GetBirthPos(1, out _));
    }

    /// <summary>The rows hold places along x: the spawn points, other players, and the point chosen for a hero who died at the origin.</summary>
    [Theory]
    [InlineData("10 35 50 70", "", 35), InlineData("10 50 70", "", 50), InlineData("10 20", "", 10)]
    [InlineData("35 50", "35", 35), InlineData("35 50", "35 35 35", 50)]
    public void TheDeadComeBackNeitherNearNorIntoACrowd(string points, string players, int chosen)
    {
        using var match = Heroes.Match(LevelMode.IO, 1, 2, 2, 2);
        Rules(default, RebirthRule.BySpawnPoints);
        Size(1, 1, map => map.HeroSpwanPoints = [.. Numbers(points).Select(x => Point(x, 0))]);
        match.Start();
        for (int i = 1; i < 4; i++) Heroes.Of(match, i).SetPosition(At(ElementAtOrDefault(Numbers(players), i - 1, 999), 0));
        Assert.Equal(At(chosen, 0), match.Engine.MapScript.GetCharacterRevivePos(Heroes.Of(match, 0)));
    }

    /// <summary>
    /// The rows hold: x and z of the place of death, then of an enemy. The map has 50 by 50 cells; the search divides it into regions of two by two.
    /// </summary>
    [Theory]
    [InlineData(25, 25, 25, 25), InlineData(25, 40, 25, 9), InlineData(0, 0, 17, 17)]
    public void TheDeadComeBackNearbyButOutOfReachOfEnemies(float x, float z, int enemyX, int enemyZ)
    {
        using var match = Heroes.Match(LevelMode.IO, 1, 2);
        Rules(default, RebirthRule.ByBricksAndStrategy);
        Size(50, 50);
        match.Start();
        VInt3 death = At(x, z), enemy = At(enemyX, enemyZ);
        Heroes.Of(match, 0).SetPosition(death);
        Heroes.Of(match, 1).SetPosition(enemy);
        VInt3 place = match.Engine.MapScript.GetCharacterRevivePos(Heroes.Of(match, 0)), way = place - enemy;
        Assert.True(way.x.Abs().ToInt >= 14 || way.z.Abs().ToInt >= 14, place);
        Assert.InRange((place - death).magnitude.ToFloat, 0, 19);
    }

    static float ElementAtOrDefault(int[] numbers, int index, float other) => index < numbers.Length ? numbers[index] : other;

    static int[] Numbers(string text) => [.. text.Split(' ', System.StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];

    static void Rules(BirthRule birth, RebirthRule rebirth) =>
        TableMapUIScriptable.Use(new TableMapUI { ID = 1, BirthRule = (int)birth, RespawnRule = (int)rebirth });
}
