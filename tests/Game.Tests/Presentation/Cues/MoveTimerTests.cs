using System;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Running;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Presentation.Cues;

public sealed class MoveTimerTests : IDisposable
{
    readonly Headless run = Headless.Start();
    readonly SceneObject piece = new("Piece"), target = new("Target");

    public void Dispose() => run.Dispose();

    /// <summary>The rows hold the position of the piece at each quarter of its time. Halfway, the target moves from 4 to 8.</summary>
    [Theory]
    [InlineData("even", "0 1 2 3 4")]
    [InlineData("slow", "0 0.25 1 2.25 4")]
    [InlineData("following", "0 1 4 6 8")]
    [InlineData("gentle", "0 0.625 2 3.375 4")]
    [InlineData("curved", "0 0.11 1.46 3.08 4")]
    public void APieceArrivesInTime(string how, string places)
    {
        Timer timer = how switch
        {
            "even" => new LinearMoveTimer(0, 1, 1, piece, target, default, 0, true, false, false),
            "slow" => new LinearMoveTimer(0, 1, 1, piece, target, default, 2, true, false, false),
            "following" => new LinearMoveTimer(0, 1, 1, piece, target, default, 0, true, true, false),
            "gentle" => new BezierMoveTimer(0, 1, 1, piece, target, default, 0, false, false, false),
            _ => new HermiteCurvetTimer(0, 1, 1, piece, target, default, 5, 40, -5, 140, true, false),
        };
        target.Placement.Position = new Vec3(4, 0, 0);
        var seen = new float[5];
        for (int i = 0; i < seen.Length; i++)
        {
            if (i == 2) target.Placement.Position = new Vec3(8, 0, 0);
            timer.Update(0.25f);
            seen[i] = piece.Placement.Position.X;
        }
        Assert.Equal(places.Split(' ').Select(float.Parse), seen, (a, b) => MathF.Abs(a - b) < 0.02f);
        timer.Update(0.25f);
        Assert.True(timer.IsFinish());
    }

    /// <summary>The offset of a cue's piece from its target is measured in units of the world, along the target's own axes.</summary>
    [Fact]
    public void AnOffsetTurnsWithTheTarget()
    {
        target.Placement.Position = new Vec3(1, 0, 0);
        target.Placement.Angles = new Vec3(0, 90, 0);
        target.Placement.LocalScale = new Vec3(2, 2, 2);
        new LinearMoveTimer(0, 0, 0, piece, target, new Vec3(0, 0, 3), 0, false, false, true).Update(0.1f);
        Assert.Equal(4, piece.Placement.Position.X, 0.001f);
    }

    [Fact]
    public void AValueGoesToAndFro()
    {
        var told = new System.Collections.Generic.List<float>();
        var timer = new LerpTimerLoop(0, 2, 0.5f, 0, 1, value => told.Add((float)value!));
        for (int i = 0; i < 10; i++) timer.Update(0.25f);
        Assert.Equal([0, 0.5f, 1, 0.5f, 0, 0.5f, 1, 0.5f, 0], told);
    }
}
