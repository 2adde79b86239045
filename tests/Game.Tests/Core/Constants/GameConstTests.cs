using System;
using DravGame;
using DravGame.Framework;
using Xunit;

namespace Game.Tests.Core.Constants;

public sealed class GameConstTests : IDisposable
{
    public void Dispose() => StaticState.Reset();

    [Fact]
    public void TheHUDIntervalIsAskedForUntilTheTableHasOne()
    {
        var row = new TableConstant { ID = 33 };
        TableConstantScriptable.Use(row);
        Assert.Equal(0, GameConst.BattleHUDInterval);
        row.Value = VFixedPoint.Create(7.5f);
        Assert.Equal(7, GameConst.BattleHUDInterval);
        row.Value = VFixedPoint.One;
        Assert.Equal(7, GameConst.BattleHUDInterval);
        Assert.Equal(VFixedPoint.Two, GameConst.GetConst(34, VFixedPoint.Two));
    }
}
