using System;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Game.Tests.Content;
using Xunit;

namespace Game.Tests.Tables.Text;

public sealed class StringMgrTests : IDisposable
{
    readonly LogLines log = [];

    public void Dispose()
    {
        log.Dispose();
        StaticState.Reset();
    }

    [Fact]
    public void AMissingTextNamesItself()
    {
        var heroes = new TableStringHeroScriptable();
        heroes.Add(new TableString { ID = 2, Content = @"one\ntwo\three" }, new TableString { ID = 1 });
        ClientDataBaseManager.Get().Register(typeof(TableStringHeroScriptable), heroes);

        Assert.Equal("one\ntwo\\three", StringMgr.GetStrByID(eStringTypeEnum.Hero, 2));
        Assert.Equal(22, log.Count(line => line.StartsWith("Cound not load string table:String")));
        log.Clear();
        Assert.Equal("", StringMgr.GetStrByID(eStringTypeEnum.Hero, 1));
        Assert.Equal("Find ID Error :StringHero 9", StringMgr.GetStrByID(eStringTypeEnum.Hero, 9));
        Assert.Equal("GetStrByID failed :StringMap 12", StringMgr.GetStrByID(eStringTypeEnum.Map, 12));
        Assert.Equal([2, 1], StringMgr.GetAllIDs(eStringTypeEnum.Hero));
        Assert.False(StringMgr.Contains(eStringTypeEnum.Count, 5));
        Assert.Empty(log);

        Assert.Equal("StringError ID :5", StringMgr.GetStrByID(eStringTypeEnum.Count, 5));
        Assert.Equal("StringError ID :7", StringMgr.GetStrByID((eStringTypeEnum)(-1), 7));
        Assert.Equal(0, StringMgr.GetTableMaxCount(eStringTypeEnum.Count));
        Assert.Equal(["Out of range! Count 5", "Out of range! -1 7", "Out of range! Count"], log);
    }

    /// <summary>Random names are drawn by their ids, which must run from 1 without a gap.</summary>
    [Theory]
    [InlineData(eStringTypeEnum.FirstName, 123)]
    [InlineData(eStringTypeEnum.PlayerName, 300)]
    [InlineData(eStringTypeEnum.AIName, 95)]
    public void ListsOfRandomNamesHaveNoGap(eStringTypeEnum kind, int count)
    {
        TableContent.Current = new TableContent(ContentFolder.Path);

        Assert.Equal(Enumerable.Range(1, count), StringMgr.GetAllIDs(kind));
        Assert.Equal(count, StringMgr.GetAllIDs(kind).Select(id => StringMgr.GetStrByID(kind, id)).Distinct().Count());
        Assert.Empty(log);
    }
}
