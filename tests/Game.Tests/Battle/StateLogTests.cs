using System.Collections.Generic;
using DravGame;
using Xunit;

namespace Game.Tests.Battle;

public sealed class StateLogTests
{
    /// <summary>Plays the match again in another process, which does not use the processor's vector instructions.</summary>
    [Fact]
    public void AReplayGoesTheSameWayHereAndInAnotherProcess()
    {
        StateLog live = Live(out var frames);
        using var replay = Arena();
        replay.Replay(frames);
        Assert.Null(StateLog.Difference(live, replay.States!));
        Assert.Null(StateLog.Difference(live, StateLog.Parse(ChildProcess.Run(LiveStates, "DOTNET_EnableHWIntrinsic=0"))));
    }

    [Fact]
    public void TheFirstDifferenceIsNamed()
    {
        StateLog live = Live(out var frames);
        using var other = Arena();
        other.Replay(frames[..2]);
        other.Engine.GetPlayerCharacter(1)!.Position += VInt3.up;
        other.Replay(frames[2..]);
        Assert.StartsWith("frame 3: match.CharacterMgr.allCharacters[2].", StateLog.Difference(live, other.States!));
    }

    static Match Arena() => new Match { States = new StateLog() }.Add(hero: 4, camp: 1).Add(hero: 19, camp: 2).Start();

    static StateLog Live(out List<FrameOpers> frames)
    {
        using var match = Arena();
        match.Walk(0, new VInt3(1, 0, 1));
        match.Step(5);
        match.Walk(1, VInt3.forward);
        match.Use(0, 1, InputType.Down, VInt3.forward);
        match.Step(20);
        match.Use(0, 1, InputType.Up);
        match.Stand(1);
        match.Step(5);
        frames = match.Played;
        return match.States!;
    }

    static string LiveStates() => Live(out _).ToString();
}
