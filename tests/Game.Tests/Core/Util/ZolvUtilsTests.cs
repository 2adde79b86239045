using System;
using System.Collections;
using System.Collections.Generic;
using DravGame;
using DravGame.Framework;
using Engine.Running;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Core.Util;

public sealed class ZolvUtilsTests : IDisposable
{
    readonly Headless run = Headless.Start();

    public void Dispose()
    {
        run.Dispose();
        StaticState.Reset();
    }

    [Fact]
    public void ContainersAreMadeOnceAndHavePaths()
    {
        SceneObject top = ZolvUtils.GetRoot("Top"), below = ZolvUtils.GetRoot("Below", top), leaf = ZolvUtils.GetRoot("Leaf", below);
        Assert.Same(top, ZolvUtils.GetRoot("Top"));
        Assert.Same(leaf, ZolvUtils.GetRoot("Below/Leaf", top));
        Assert.Equal("Below/Leaf", ZolvUtils.GetRootPath(leaf.Placement, "below"));
        Assert.Equal("Top/Below/Leaf", ZolvUtils.GetRootPath(leaf.Placement, "nobody"));
    }

    [Fact]
    public void ARoutinesFailureReachesItsOwner()
    {
        var ends = new List<string>();
        SceneComponent host = new SceneObject("Host").Placement;
        ZolvUtils.SafeStartRoutine(host, Steps(false), failure => ends.Add(failure?.Message ?? "fine"));
        ZolvUtils.SafeStartRoutine(host, Steps(true), failure => ends.Add(failure?.Message ?? "fine"));
        Assert.Empty(ends);
        run.Frames(1, 0.1f);
        Assert.Equal(["fine", "broken"], ends);
    }

    [Fact]
    public void PropertiesAreReadByNameAndConverted()
    {
        var row = new Row();
        Assert.Equal(42, ZolvUtils.GetProperty<int>(row, "Text"));
        Assert.Equal(" 42 ", ZolvUtils.GetProperty<string>(row, "Text"));
        Assert.Equal(0, ZolvUtils.GetProperty<int>(row, "Blank"));
        Assert.Equal(0, ZolvUtils.GetProperty<int>(row, "text"));
        Assert.Equal(VFixedPoint.One, ZolvUtils.GetProperty<VFixedPoint>(row, "Number"));
        Assert.Throws<InvalidCastException>(() => ZolvUtils.GetProperty<VFixedPoint>(row, "Text"));
    }

    [Fact]
    public void ArraysAreFilledWithNewElements()
    {
        Row[] rows = ZolvUtils.FillArray<Row>(2);
        Assert.NotSame(rows[0], rows[1]);
        Assert.All(ZolvUtils.FillArray<Row>(2, null), Assert.Null);
    }

    [Theory]
    [InlineData(8191, true)]
    [InlineData(8192, false)]
    public void MemoryMustBeAboveTheLimit(int limit, bool enough)
    {
        TableConstantScriptable.Use(new TableConstant { ID = 8, Value = VFixedPoint.Create(limit) });
        Assert.Equal(enough, ZolvUtils.IsMemoryEnough());
    }

    [Fact]
    public void APlayersNameCannotLeaveTheFolderOfRecords()
    {
        string path = ZolvUtils.GetLogFileName("Record", out string name, "456", 123, "../../Ann\\:", 789);
        Assert.Matches(@"^/Records/123_456_Record_\d{10}_.._.._Ann___789_\.\.dump$", name);
        Assert.Equal(run.Facts.SavedFolder + name, path);
    }

    static IEnumerator Steps(bool fail)
    {
        yield return null;
        if (fail) throw new InvalidOperationException("broken");
    }

    sealed class Row
    {
        public string Text => " 42 ";
        public string Blank => "  ";
        public VFixedPoint Number => VFixedPoint.One;
    }
}
