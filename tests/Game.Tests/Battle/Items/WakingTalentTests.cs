using System.Linq;
using DravGame;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Battle.Items;

/// <summary>Shipped talents that open the choice of two further talents in survival matches.</summary>
public sealed class WakingTalentTests
{
    [Theory]
    [InlineData(7, 711)]
    [InlineData(19, 1908)]
    public void TwoTalentsWakeAndNoStoneIsLeftOver(int hero, int talent)
    {
        using Match match = new Match().Add(hero, 1, talents: [talent]).Add(1, 2);
        match.Setup.Mode = LevelMode.Survival;
        MapOf.Size(40, 40);
        SolidBox.Put(new Vec3(20, -1, 20), new Vec3(40, 2, 40));
        match.Start(new MatchEngine { Rules = new SurvivalMode() });
        match.Step(1500);
        var talents = match.Engine.MapScript.GetLogicComponent<GameLogicInBattleTalents>()!;
        Assert.Equal([4, 7], Enumerable.Range(1, 15).Where(level => talents.IsUnlocked(0, level)));
        Assert.Equal(CharacterInventory.totalSlots, Heroes.Of(match, 0).GetBag()!.Count);
    }
}
