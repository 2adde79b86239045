using System;
using System.IO;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Xunit;

namespace Game.Tests.Tables.Framework;

public sealed class TableLoaderTests : IDisposable
{
    readonly LogLines log = [];
    readonly string folder = Directory.CreateTempSubdirectory("tables").FullName;

    public void Dispose()
    {
        log.Dispose();
        Directory.Delete(folder, true);
        StaticState.Reset();
    }

    [Fact]
    public void MistakesCostTheirRowAlone()
    {
        var tips = new TableGameTipsScriptable();
        bool done = tips.LoadGameTable("""
            remark,,,,,,,
            ID,,TipsStringID,Weight,Type,Character,Killed,Grade

            # a comment
            1,gap, 11 ," 7 ","3, 4;5",,,1;
            2,,1.5,,,,,
            3,,12,,3;x,,,
            1,,13,,,,,
            ,,"14",,,,,
            """);

        Assert.True(done);
        Assert.Equal([1, 0], tips.GetAllData().Keys);
        var row = tips.GetData(1)!;
        Assert.Equal((11, 7), (row.TipsStringID, row.Weight));
        Assert.Equal([3, 4, 5], row.Type);
        Assert.Equal([0], row.Killed);
        Assert.Equal([1, 0], row.Grade);
        Assert.Equal(5, log.Count);
        Assert.Equal("#TableCheck# LoadGameTable error in table(GameTips) line(4) field(TipsStringID) : when 1.5 convert to type(int)", log[0]);
        Assert.StartsWith("#TableCheck# key value2 : ", log[1]);
        Assert.Equal("#TableCheck# LoadGameTable error in table(GameTips) line(5) field(Type) : when x convert to type(int[])", log[2]);
        Assert.Equal("#TableCheck# key confict in table(GameTips) line(6) key value(1) ", log[4]);
    }

    [Fact]
    public void APlaceBeyondTheRecordTellsTheTextBeforeIt()
    {
        var constants = new TableConstantScriptable();
        constants.LoadGameTable("remark\nID\n5");
        Assert.Equal(0, constants.Count);
        Assert.Equal("#TableCheck# LoadGameTable error in table(Constant) line(3) field(Value) : when 5 convert to type(VFixedPoint)", log[0]);
    }

    [Fact]
    public void AShortRecordEndsTheLoad()
    {
        var constants = new TableConstantScriptable();
        Assert.ThrowsAny<Exception>(() => constants.LoadGameTable("remark,\nID,Value\n1,0.5\n2\n3,1"));
        Assert.Equal(32768, constants.GetData(1)!.Value.ValueBar);
        Assert.Equal(1, constants.Count);

        Assert.False(constants.LoadGameTable(""));
        Assert.Equal(0, constants.Count);
    }

    [Fact]
    public void FilesOfATableJoinInTheOrderOfTheirPaths()
    {
        Write("tables/b/Constant.csv", "remark\nID\n3\n1");
        Write("tables/a/Constant.csv", "remark,,\nValue,,ID\n1.5,a note,2\n-,,9\n2,,1");
        Write("tables/a/broken/Constant.csv", "remark,\nID,Value\n7,\"1");
        Write("tables/c/Constant.csv", "remark,\nID,Valeu\n4,1");
        TableContent.Current = new TableContent(folder);

        var constants = TableConstantScriptable.Get()!;

        Assert.Equal([2, 1, 3, 4], constants.GetAllData().Keys);
        Assert.Equal(2, constants.GetData(1)!.Value.ToFloat);
        Assert.Contains(log, line => line.Contains("broken") && line.Contains("left out"));
        Assert.Contains(log, line => line.Contains("Valeu"));
        int mistake = log.FindIndex(line => line.EndsWith("Constant.csv line 4:"));
        Assert.EndsWith("line(4) field(Value) : when - convert to type(VFixedPoint)", log[mistake + 1]);
        Assert.Equal(0, TableGameTipsScriptable.Get()!.Count);
    }

    void Write(string file, string text)
    {
        string path = Path.Combine(folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
