using System;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Xunit;

namespace Game.Tests.Tables.Framework;

public sealed class ClientDataBaseManagerTests : IDisposable
{
    readonly ClientDataBaseManager tables = ClientDataBaseManager.Get();

    public void Dispose() => StaticState.Reset();

    [Fact]
    public void TablesAreKeptByClassAndFoundByName()
    {
        Assert.Null(TableConstantScriptable.Get());
        Assert.False(tables.IsTableLoad("Constant"));

        var made = TableConstantScriptable.Use(new TableConstant { ID = 4 });

        Assert.Same(made, TableConstantScriptable.Get());
        Assert.Same(made, tables.GetOrCreateTable("Constant"));
        Assert.True(made.CheckField("ID", "4"));
        Assert.False(made.CheckField("Id", "4"));

        tables.Clear();
        Assert.Null(TableConstantScriptable.Get());
        Assert.NotNull(made.GetData(4));
    }

    [Fact]
    public void ADownloadedTableGoesBeforeTheOneThatShips()
    {
        using var log = new LogLines();
        ResManager.Instance.AddResource("Generate/ClientDataBase/TablePathAsset.asset", EResType.TEXT,
            new TextAsset("Path", "addresses\npath,name\nfar,a"u8.ToArray()));

        Assert.Equal("far", TablePathScriptable.Get()!.GetData("a")!.path);
        Assert.Null(tables.CreateFromAssetName("Path"));
        Assert.Equal(["ResourcesLoadCheckNull [ Generate/ClientDataBase/TablePathAsset ] is Null !!"], log);
    }

    [Theory]
    [InlineData("IOExp0")]
    [InlineData("")]
    [InlineData("Constant, Version=1")]
    [InlineData("[Constant")]
    public void UnknownNamesGiveNoTable(string name) => Assert.Null(tables.CreateScriptableInstance(name));

    [Fact]
    public void StoredRowsComeBackInTheirOrder()
    {
        var rows = new SerializableDictionary<int, string> { { 3, "c" }, { 1, "a" } };
        rows.BeforeSave();
        var loaded = new SerializableDictionary<int, string> { Stored = rows.Stored };
        loaded.AfterLoad();
        Assert.Equal(rows, loaded);

        loaded.Stored = ([1, 2, 1, 4], ["a", "b", "c"]);
        loaded.AfterLoad();
        Assert.Equal([new(1, "c"), new(2, "b"), new(4, null!)], loaded);

        loaded.Stored = ([9], null);
        loaded.AfterLoad();
        Assert.Equal(3, loaded.Count);
    }
}
