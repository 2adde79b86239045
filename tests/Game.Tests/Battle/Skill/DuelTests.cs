using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Battle.Skill;

/// <summary>Whether the shipped heroes are a fair match for each other.</summary>
public sealed class DuelTests
{
    const int Ranger = 1, Breacher = 4, Confectioner = 19;

    /// <summary>Places of two heroes on open ground, 3 to 12 units apart.</summary>
    static readonly (Vec3, Vec3)[] open = [.. new[] { 3, 6, 9, 12 }.Select(static distance => (Vec3.Zero, Vec3.Forward * distance))];

    /// <summary>Places of two heroes with a wall of the arena between them.</summary>
    static readonly (Vec3, Vec3)[] cover = [At(-14, 5.5f, -8, 5.5f), At(-1.5f, 5, -1.5f, 11), At(-18, -9, -18, -17)];

    // The rows hold: a hero, the distance of an enemy with 1200 health who stands still, and the seconds in which a computer and a good player bring him
    // down by firing without pause. A computer is up to 30 degrees off. A good player is mostly within 4, or dead on with the Breacher's scattergun.
    [Theory]
    [InlineData(Ranger, 5, 11.4, 5.3)]
    [InlineData(Ranger, 9, 9.4, 4.0)]
    [InlineData(Breacher, 3, 7.9, 4.1)]
    [InlineData(Breacher, 6, 13.0, 7.4)]
    [InlineData(Confectioner, 3, 9.8, 5.9)]
    [InlineData(Confectioner, 11, 12.1, 7)]
    public void ADuelTakesTheExpectedSeconds(int hero, int distance, double computer, double player)
    {
        using var duel = new Duel(hero, Ranger);
        float reach = duel.Hero.GetSkillBySlot(1)!.Info.AimMaxLimit.ToFloat;
        double byComputer = Seconds(random => Duellist.Turned(Vec3.Forward * reach, 30 * random.NextSingle()));
        double byPlayer = Seconds(random => Duellist.Turned(Vec3.Forward * distance, hero == Breacher ? 0 : 4 * Duellist.Normal(random)));
        Assert.True(Math.Abs(byComputer / computer - 1) < 0.1 && Math.Abs(byPlayer / player - 1) < 0.1, $"{byComputer:0.0} {byPlayer:0.0}");

        double Seconds(Func<System.Random, Vec3> aim) => Enumerable.Range(0, 100).Average(seed =>
        {
            var random = new System.Random(seed);
            duel.Meet(Vec3.Zero, Vec3.Forward * distance);
            return 0.066 * FramesUntil(duel, 1200, () => aim(random));
        });
    }

    // The rows hold: a hero, the slot of its skill, the distance of the enemy, and the least damage. The enemy runs to the side all the time.
    [Theory]
    [InlineData(Ranger, 2, 7, 165)]
    [InlineData(Ranger, 4, 9, 140)]
    [InlineData(Confectioner, 1, 4, 160)]
    [InlineData(Confectioner, 1, 8, 160)]
    [InlineData(Confectioner, 3, 7, 80)]
    [InlineData(Confectioner, 4, 7, 200)]
    public void SkillsHitARunningEnemy(int hero, int slot, int distance, int atLeast)
    {
        using var duel = new Duel(hero, Ranger);
        duel.Meet(Vec3.Zero, Vec3.Forward * distance);
        duel.Hero.Info.Energy = VFixedPoint.Create(100);
        duel.Match.Walk(1, VInt3.right);
        duel.Match.Step(5);
        Cast(duel, slot, duel.Enemy.Position);
        duel.Match.Step(40);
        Assert.InRange(duel.Dealt, atLeast, 2 * atLeast);
    }

    [Fact]
    public void AHeroWhoWasRunDownCannotActBeforeTheNextShot()
    {
        using var duel = new Duel(Breacher, Ranger);
        duel.Meet(Vec3.Zero, Vec3.Forward * 5);
        Cast(duel, 3, duel.Enemy.Position);
        Assert.InRange(FramesUntil(duel, 1, () => duel.Enemy.Position.vec3), 5, 15);
        Assert.True(duel.Enemy.IsStatsActive(CharacterStateType.Disarm));
    }

    [Fact]
    public void AShockWaveThrowsOffAnEnemyWhoStandsOnTheHero()
    {
        using var duel = new Duel(Breacher, Ranger);
        duel.Meet(Vec3.Zero, Vec3.Zero);
        Cast(duel, 2, VInt3.right * 3);
        duel.Match.Step(10);
        Assert.True(duel.Dealt > 0 && duel.Enemy.Position.x > VFixedPoint.Create(3), $"{duel.Dealt} {duel.Enemy.Position}");
    }

    [Fact]
    public void NoHeroIsTooStrong()
    {
        var won = new Dictionary<int, double> { [Ranger] = 0, [Breacher] = 0, [Confectioner] = 0 };
        var told = new List<string>();
        foreach (var (hero, enemy) in new[] { (Ranger, Breacher), (Ranger, Confectioner), (Breacher, Confectioner) })
        {
            double[] shares = [.. Shares(hero, enemy, false, open), .. Shares(hero, enemy, true, cover)];
            told.Add($"{hero}:{enemy} " + string.Join(' ', shares.Select(static share => $"{share:0%}")));
            won[hero] += shares.Average() / 2;
            won[enemy] += (1 - shares.Average()) / 2;
            // At 3 units the Breacher's scattergun wins, at 12 units the two are even.
            if (enemy == Breacher) Assert.True(shares[0] < 0.4 && shares[3] >= 0.4, told[0]);
        }
        Assert.True(won.Values.Max() <= 0.6, string.Join(", ", [.. told, .. won.Select(static hero => $"{hero.Key} {hero.Value:0%}")]));
    }

    static void Cast(Duel duel, int slot, VInt3 aim)
    {
        duel.Match.Use(0, slot, InputType.Down, aim);
        duel.Match.Step();
        duel.Match.Use(0, slot, InputType.Up, aim);
        duel.Match.Step();
    }

    /// <summary>Lets the hero fire without pause until the enemy has taken the damage. Returns the frames that this takes, at most 1000.</summary>
    static int FramesUntil(Duel duel, int damage, Func<Vec3> aim)
    {
        int frames = 0;
        for (; duel.Dealt < damage && frames < 1000; frames++)
        {
            duel.Match.Use(0, 1, InputType.Drag, new VInt3(aim()));
            duel.Match.Step();
        }
        return frames;
    }

    /// <summary>Returns, for each pair of places, the share of duels that the hero wins, from 0 to 1.</summary>
    static IEnumerable<double> Shares(int hero, int enemy, bool inArena, (Vec3, Vec3)[] places)
    {
        using var duel = new Duel(hero, enemy, inArena);
        foreach (var (one, other) in places) yield return Enumerable.Range(0, 100).Average(seed => Wins(duel, one, other, seed));
    }

    static double Wins(Duel duel, Vec3 one, Vec3 other, int seed)
    {
        var random = new System.Random(seed);
        if (seed % 2 == 0) duel.Meet(one, other);
        else duel.Meet(other, one);
        // Each hero has its ultimate ready in one duel of five.
        foreach (Character hero in new[] { duel.Hero, duel.Enemy }) hero.Info.Energy = VFixedPoint.Create(random.Next(5) == 0 ? 100 : 0);
        Duellist[] players = [new(duel.Match, 0, random), new(duel.Match, 1, random)];
        for (int frame = 0; frame < 450 && duel.Loser is null; frame++)
        {
            foreach (Duellist player in players) player.Play();
            duel.Match.Step();
        }
        return duel.Loser is null ? 0.5 : duel.Loser == duel.Enemy ? 1 : 0;
    }

    static (Vec3, Vec3) At(float x, float z, float otherX, float otherZ) => (new Vec3(x, 0, z), new Vec3(otherX, 0, otherZ));
}
