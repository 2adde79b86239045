using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Ai;

public class WaitFramesTests
{
    [Fact]
    public void AWaitRingsAtOnceAndThenEachTimeItIsOver()
    {
        int ended = 0;
        var wait = new WaitFrames(VFixedPoint.One, () => ended++);
        Assert.Equal([1, 15, 29], Enumerable.Range(1, 30).Where(_ => wait.Update()).ToList());
        Assert.Equal(2, ended);

        wait.Reset();
        wait.SetRunStart(false);
        wait.SetWaitSecond(VFixedPoint.Create(0.25f));
        Assert.Equal([2, 4], Enumerable.Range(1, 4).Where(_ => wait.Update()).ToList());
    }
}
