using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests;

public class ComputerLevelsTests
{
    /// <summary>The levels are those of two computer heroes on the side of the player, and of three opponents.</summary>
    [Theory]
    [InlineData(-2, "33111"), InlineData(-1, "32111"), InlineData(0, "22111"), InlineData(2, "22122")]
    [InlineData(5, "22233"), InlineData(6, "22333"), InlineData(8, "11333")]
    public void OpponentsGetStrongerWithThePitchAndThenFriendsWeaker(int pitch, string levels) =>
        Assert.Equal(levels, string.Concat(ComputerLevels.For(LevelMode.Team, [(1, pitch)], [1, 1, 2, 2, 2])));

    [Fact]
    public void NoSideIsFavouredWherePlayersMeet() => Assert.Equal([2, 2], ComputerLevels.For(LevelMode.Team, [(1, 8), (2, 0)], [1, 2]));

    [Theory]
    [InlineData(LevelMode.Survival, 0, "0010"), InlineData(LevelMode.Survival, 3, "0120"), InlineData(LevelMode.Survival, 8, "1231")]
    [InlineData(LevelMode.IO, 0, "1121"), InlineData(LevelMode.IO, 8, "2332")]
    public void WhereAllFightAllTheyGetStrongerTogether(LevelMode mode, int pitch, string levels) =>
        Assert.Equal(levels, string.Concat(ComputerLevels.For(mode, [(1, pitch)], [.. Enumerable.Range(2, 4)])));
}
