using System;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Mode;

/// <summary>A match of three against three on a shipped map, in frames of a tenth of a second.</summary>
sealed class ThreeOnThree : IDisposable
{
    readonly Match match = new();
    readonly VInt3 aside;

    /// <param name="aside">The place of heroes who do not fight for the goal of the mode, such as a control point.</param>
    public ThreeOnThree(int map, VInt3 aside)
    {
        this.aside = aside;
        match.OnMap(map).Setup.FrameInterval = 100;
        for (int i = 0; i < 6; i++) match.Add(hero: 1, camp: 1 + i / 3);
        match.Start(withScene: true);
    }

    public Match Match => match;

    public void Dispose() => match.Dispose();

    /// <summary>Puts the given number of heroes of each camp at the goal of the mode, such as a control point, and the others far away.</summary>
    public void Put(int first, int second, VInt3 goal)
    {
        for (int i = 0; i < 6; i++) Heroes.Of(match, i).SetPosition(i % 3 < (i < 3 ? first : second) ? goal : aside);
    }

    /// <summary>Plays until the condition holds. Returns the seconds that this takes.</summary>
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
