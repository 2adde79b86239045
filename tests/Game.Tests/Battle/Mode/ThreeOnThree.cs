using System;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Mode;

/// <summary>Three against three on a map that ships, in frames of a tenth of a second.</summary>
sealed class ThreeOnThree : IDisposable
{
    readonly Match match = new();
    readonly VInt3 aside;

    /// <param name="aside">Where whoever does not fight for the goal stands.</param>
    public ThreeOnThree(int map, VInt3 aside)
    {
        this.aside = aside;
        match.OnMap(map).Setup.FrameInterval = 100;
        for (int i = 0; i < 6; i++) match.Add(hero: 1, camp: 1 + i / 3);
        match.Start(withScene: true);
    }

    public Match Match => match;

    public void Dispose() => match.Dispose();

    /// <summary>So many of each camp stand at the goal.</summary>
    public void Put(int first, int second, VInt3 goal)
    {
        for (int i = 0; i < 6; i++) Heroes.Of(match, i).SetPosition(i % 3 < (i < 3 ? first : second) ? goal : aside);
    }

    /// <summary>In seconds.</summary>
    public double Until(Func<bool> isDone)
    {
        int frames = 0;
        for (; !isDone(); frames++)
        {
            Assert.True(frames < 2500);
            match.Step();
        }
        return frames / 10.0;
    }
}
