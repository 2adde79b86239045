using System.Linq;
using System.Threading;
using DravGame.Framework;
using Xunit;

namespace Game.Tests.Core.Framework;

public class SingletonTests
{
    [Fact]
    public void ThreadsThatMeetAtTheFirstUseShareOneInstance()
    {
        StaticState.Reset();
        Slow.Made = 0;
        var found = new Slow[4];
        var threads = Enumerable.Range(0, found.Length).Select(i => new Thread(() => found[i] = Slow.Instance)).ToList();
        threads.ForEach(thread => thread.Start());
        threads.ForEach(thread => thread.Join());

        Assert.Equal(1, Slow.Made);
        Assert.All(found, one => Assert.Same(Slow.GetInst(), one));
    }

    [Fact]
    public void AResetForgetsTheInstance()
    {
        Slow before = Slow.Ins;
        StaticState.Reset();
        Assert.NotSame(before, Slow.GetInstance());
    }

    sealed class Slow : Singleton<Slow>
    {
        public static int Made;

        public Slow()
        {
            Thread.Sleep(20);
            Interlocked.Increment(ref Made);
        }
    }
}
