using System.Collections.Generic;
using DravGame;
using Xunit;

namespace Game.Tests.Battle;

public class SurvivalReplayTests
{
    /// <summary>Twelve computer heroes leave the hall, search houses and fight. Whether anybody watches makes no difference.</summary>
    [Fact]
    public void AMatchIsTheSameWithAndWithoutAScene() => Assert.Equal(Keys(withScene: true), Keys(withScene: false));

    static List<int> Keys(bool withScene)
    {
        using var match = new Match();
        match.Setup.Mode = LevelMode.Survival;
        match.OnMap(7);
        for (int i = 0; i < 12; i++) match.Add(hero: i + 1, camp: i + 1, PlayerType.AI);
        match.Start(withScene: withScene);
        for (int i = 0; i < 12; i++) BtAIManager.Instance.DealAICharacter(Heroes.Of(match, i), true, AIType.HangUpAI, 1);
        var keys = new List<int>();
        for (int i = 0; i < 40; i++)
        {
            match.Step(15);
            keys.Add(match.Engine.GetVerifyKey());
        }
        return keys;
    }
}
