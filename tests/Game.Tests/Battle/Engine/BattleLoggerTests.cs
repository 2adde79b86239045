using System.Linq;
using System.Text;
using DravGame;
using Xunit;

namespace Game.Tests.Battle;

public sealed class BattleLoggerTests
{
    [Fact]
    public void TheJournalKeepsTheLastFrames()
    {
        using var match = new Match(false).Start();
        var logger = new BattleLogger();
        logger.Start(match.Engine);
        for (int i = 0; i < 301; i++)
        {
            match.Step();
            if (i == 99) logger.LogBuff(1, 2, 30, false);
            logger.LogFrame(match.Engine);
        }
        string[] logs = [.. logger.DumpLogs(200)];
        Assert.Equal(Enumerable.Range(50, 151).Select(frame => $"frame:\t{frame}"),
            logs.Select(log => log.Split('\n').First(line => line.StartsWith("frame"))));
        Assert.StartsWith("buff:\tid:30\ttarget:1\tcaster:2\t\nframe:\t100\nrand:\t" + match.Engine.RandomGenerator.Seed, logs[50]);
        Assert.Empty(logger.DumpLogs(200));

        logger.LogFrame(match.Engine);
        logger.Close();
        logger.LogBuff(1, 2, 30, false);
        logger.LogFrame(match.Engine);
        Assert.Empty(logger.DumpLogs(301));
    }

    [Fact]
    public void EntriesAreTaggedAndVectorsMayShowTheirBits()
    {
        var place = new VInt3(1, 2, 3);
        string text = new StringBuilder().Log("p", place, true).Log("p", place).Log("f", 2f).Log("b", true).Log("s", "x").ToString();
        Assert.Equal("p:[1|65536,2|131072,3|196608]\tp:[1,2,3]\tf:2\tb:True\ts:x\t", text);
    }
}
