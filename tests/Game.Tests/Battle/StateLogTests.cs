using System.Collections.Generic;
using DravGame;
using Xunit;

namespace Game.Tests.Battle;

public sealed class StateLogTests
{
    [Fact]
    public void AReplayGoesTheSameWayHereAndInAnotherProcess()
    {
        StateLog live = Live(out var frames);
        using var replay = new Match(false) { States = new StateLog() }.Start();
        replay.Replay(frames);
        Assert.Null(StateLog.Difference(live, replay.States!));
        Assert.Null(StateLog.Difference(live, StateLog.Parse(ChildProcess.Run(LiveStates))));
    }

    [Fact]
    public void TheFirstDifferenceIsNamed()
    {
        StateLog live = Live(out _);
        using var other = new Match(false) { States = new StateLog() }.Start();
        other.Step(2);
        other.Engine.RandomGenerator.GetNextRandom();
        other.Step(8);
        Assert.Matches(@"^frame 3: match.RandomGenerator._randomSeed: \d+ \| \d+$", StateLog.Difference(live, other.States!));
    }

    static StateLog Live(out List<FrameOpers> frames)
    {
        using var match = new Match(false) { States = new StateLog() }.Start();
        match.Step(10);
        frames = match.Played;
        return match.States!;
    }

    static string LiveStates() => Live(out _).ToString();
}
