using DravGame;
using Xunit;

namespace Game.Tests.Battle.Mode;

public sealed class ShuttleTests
{
    static readonly VFixedPoint second = VFixedPoint.One;

    [Theory]
    [InlineData(4, 2)]
    [InlineData(-4, 2)]
    [InlineData(-4, -2)]
    public void ABoardRestsAtHomeGoesOutRestsAndComesBack(int distance, int speed)
    {
        var board = FlyBoard.createFlyBoard(new VInt3(1, 2, 3), VFixedPoint.Create(speed), VFixedPoint.Create(distance));
        int half = distance / 2;
        foreach (int x in new[] { 0, 0, 0, half, distance, distance, distance, distance, half, 0, 0, 0, 0, half })
        {
            board.UpdateOnTick(second);
            Assert.Equal(new VInt3(1 + x, 2, 3), board.Pos);
        }
    }

    [Fact]
    public void ALadderRisesAboveItsEndRestsAndComesDown()
    {
        var ladder = LeftLadder.createLeftLadder(VInt3.zero, VFixedPoint.Create(2), VFixedPoint.Create(3));
        foreach (int y in new[] { 2, 4, 4, 4, 3, 1, -1, -1, -1, 0, 2 })
        {
            ladder.UpdateOnTick(second);
            Assert.Equal(new VInt3(0, y, 0), ladder.Pos);
        }
    }
}
