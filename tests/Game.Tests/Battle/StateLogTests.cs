using DravGame;
using Xunit;

namespace Game.Tests.Battle;

public sealed class StateLogTests
{
    [Fact]
    public void AReplayGoesTheSameWayHereAndInAnotherProcess()
    {
        using var live = Live();
        using var replay = new Match(false) { States = new StateLog() }.Start();
        replay.Replay(live.Played);
        Assert.Null(StateLog.Difference(live.States!, replay.States!));
        Assert.Null(StateLog.Difference(live.States!, StateLog.Parse(ChildProcess.Run(LiveStates))));
    }

    [Fact]
    public void TheFirstDifferenceIsNamed()
    {
        using var one = Live();
        using var other = new Match(false) { States = new StateLog() }.Start();
        other.Step(2);
        other.Engine.RandomGenerator.GetNextRandom();
        other.Step(8);
        Assert.Matches(@"^frame 3: match.RandomGenerator._randomSeed: \d+ \| \d+$", StateLog.Difference(one.States!, other.States!));
        other.Step();
        using var longer = Live(11);
        Assert.Equal("10 frames | 11 frames", StateLog.Difference(one.States!, longer.States!));
    }

    static Match Live(int frames = 10)
    {
        var match = new Match(false) { States = new StateLog() }.Start();
        match.Step(frames);
        return match;
    }

    static string LiveStates()
    {
        using var match = Live();
        return match.States!.ToString();
    }
}
