using System.Collections.Generic;
using DravGame;
using Xunit;

namespace Game.Tests.Core.Util;

public sealed class BlackboardTests
{
    [Fact]
    public void EveryChangeOfAValueIsTold()
    {
        var board = Blackboard.Create("A");
        var told = new List<BlackboardUpdateType>();
        board.UpdateEvent += (_, change) => told.Add(change);
        board.SetData("key", 1);
        board.SetData("key", 2);
        board.UpdateData("none");
        Assert.Equal((2, 0, 5), (board.GetData<int>("key"), board.GetData<int>("none"), board.GetData("none", 5)));
        Assert.Equal((2, null), (board.RemoveData("key"), board.RemoveData("key")));
        board.SetData("key", 3);
        board.Clear();
        Assert.False(board.HaveDatas);
        Assert.Equal([BlackboardUpdateType.Add, BlackboardUpdateType.Modify, BlackboardUpdateType.Remove, BlackboardUpdateType.Add], told);
    }
}
