using DravGame;
using Xunit;

namespace Game.Tests.Battle.Mode;

/// <summary>Matches of computer heroes on the shipped maps, in which all camps but one leave.</summary>
public class LeaverTests
{
    /// <summary>
    /// The rows hold: the map, the number of camps, and the heroes of each camp. The camp that stays plays on for the goal of the mode, and wins with a
    /// reason that the players are told.
    /// </summary>
    [Theory]
    [InlineData(2, 2, 3), InlineData(3, 3, 1), InlineData(4, 3, 2), InlineData(5, 2, 3)]
    [InlineData(6, 2, 3), InlineData(7, 3, 1), InlineData(8, 3, 3), InlineData(17, 2, 3)]
    public void TheCampThatStaysWins(int map, int camps, int campSize)
    {
        using var match = new Match();
        match.Setup.Mode = ProcessDebugLevel.ModeOf(map);
        match.Setup.FrameInterval = 100;
        match.OnMap(map);
        for (int i = 0; i < camps * campSize; i++) match.Add(hero: i + 1, camp: 1 + i / campSize, PlayerType.AI);
        match.Start(withScene: true);
        BattleEngine engine = match.Engine;
        for (int i = 0; i < camps * campSize; i++) BtAIManager.Instance.DealAICharacter(Heroes.Of(match, i), true, AIType.HangUpAI, 1);
        match.Step(20);
        for (int i = campSize; i < camps * campSize; i++)
        {
            PlayerInfo info = engine.GetPlayerInfo(i)!;
            info.Type = PlayerType.Ghost;
            engine.CharacterMgr.UpdatePlayerInfo(info);
        }
        for (int second = 0; second < 400 && engine.State != BattleEngine.EState.End; second++) match.Step(10);
        Assert.Equal(BattleEngine.EState.End, engine.State);
        Assert.True(engine.MapScript.WinnerCamp == 1 || engine.MapScript.RankOf(0) == 1);
        Assert.NotEqual(ResultReason.None, engine.MapScript.Reason);
    }
}
