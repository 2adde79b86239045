using System;
using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Mode;

/// <summary>Three camps of two heroes on a shipped map, in frames of a tenth of a second. Player 0 is the player of this client.</summary>
public sealed class OverThrowTests : IDisposable
{
    readonly Match match = new Match().OnMap(4);
    readonly OverThrowBattle mode;

    public OverThrowTests()
    {
        match.Setup.FrameInterval = 100;
        match.Setup.Mode = LevelMode.OverThrowBattle;
        for (int i = 0; i < 6; i++) match.Add(hero: 1, camp: 1 + i / 2);
        match.Start(withScene: true);
        mode = (OverThrowBattle)match.Engine.MapScript;
    }

    public void Dispose() => match.Dispose();

    /// <summary>
    /// The rows hold: kills as "killer>victim", the camps in the order of their places, and the kills of camps 1 to 3. Of camps with equal kills, the one that
    /// had them first is ahead.
    /// </summary>
    [Theory]
    [InlineData("", "1 2 3", "0 0 0"), InlineData("2>0", "2 1 3", "0 1 0"), InlineData("4>0 2>0", "3 2 1", "0 1 1")]
    [InlineData("2>3 2>2", "1 2 3", "0 0 0"), InlineData("2>0 4>0 4>1 2>1", "3 2 1", "0 2 2")]
    public void CampsAreRankedByWhomTheyBeat(string kills, string places, string counts)
    {
        foreach (string kill in kills.Split(' ', StringSplitOptions.RemoveEmptyEntries)) Beat(kill[0] - '0', kill[2] - '0');
        Assert.Equal(places, string.Join(' ', Enumerable.Range(1, 3).OrderBy(mode.PlaceOf)));
        Assert.Equal(counts, string.Join(' ', Enumerable.Range(1, 3).Select(mode.ScoreOf)));
    }

    [Fact]
    public void TheTenthKillWins()
    {
        for (int i = 0; i < 9; i++) Beat(4, i % 4);
        Assert.Equal(BattleEngine.EState.Running, match.Engine.State);
        Beat(4, 0);
        Assert.Equal((BattleEngine.EState.End, 3, ResultReason.EnoughKills), (match.Engine.State, mode.WinnerCamp, mode.Reason));
    }

    /// <summary>In a draw, the camp that led first wins.</summary>
    [Theory]
    [InlineData("2>0", 2, ResultReason.Lead), InlineData("", 1, ResultReason.Lead), InlineData("4>0 2>1", 3, ResultReason.FirstThere)]
    public void TheLeaderWinsWhenTimeIsUp(string kills, int winner, ResultReason reason)
    {
        string[] all = kills.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        foreach (string kill in all) Beat(kill[0] - '0', kill[2] - '0');
        match.Step(2399 - all.Length);
        Assert.Equal(BattleEngine.EState.Running, match.Engine.State);
        match.Step(3);
        Assert.Equal((BattleEngine.EState.End, winner, reason), (match.Engine.State, mode.WinnerCamp, mode.Reason));
    }

    void Beat(int winner, int loser)
    {
        Character dead = Heroes.Of(match, loser);
        dead.Die(Heroes.Of(match, winner), null, Character.DieType.normal);
        dead.Alive = true;
        match.Step();
    }
}
