using System;
using System.IO;
using System.Linq;
using System.Text;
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
    public void AColumnBeyondTheRecordIsReportedWithTheTextBeforeIt()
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
        Write("tables/b/Constant.csv", "remark, with a comma, without quotes\nID\n3");
        Write("tables/a/Constant.csv", "remark\nValue,,ID\n1.5,a note,2\n2,,1");
        Write("tables/c/Constant.csv", "remark,\nID,Valeu\n4,1\n3,1");
        TableContent.Current = new TableContent(folder);

        var constants = TableConstantScriptable.Get()!;

        Assert.Equal([2, 1, 3, 4], constants.GetAllData().Keys);
        Assert.Equal(2, constants.GetData(1)!.Value.ToFloat);
        Assert.Equal(2, log.Count);
        Assert.Contains("Valeu", log[0]);
        Assert.Matches(@"c.Constant\.csv line 4: .*b.Constant\.csv line 3 has the same ID 3; this row is left out$", log[1]);
        Assert.Equal(0, TableGameTipsScriptable.Get()!.Count);
    }

    /// <summary>A mistake in a table file costs at most its own row: the rows around it stay.</summary>
    [Theory]
    [InlineData("Constant", "ID,Value", "-,1", "line 4, column ID: \"-\" is not a whole number; the row is left out")]
    [InlineData("Constant", "ID,Value", "5,1,5",
        "line 4: there are more cells than the 2 columns; write 0.5 with a point, and put texts that contain a comma in double quotes; the row is left out")]
    [InlineData("Constant", "ID,Value,", "5,0,5,",
        "line 4: there are more cells than the 3 columns; write 0.5 with a point, and put texts that contain a comma in double quotes; the row is left out")]
    [InlineData("Constant", "ID,Value", "5", "line 4: there are 2 columns, but only 1 cells; the row is left out")]
    [InlineData("Constant", "ID,Value", "5,\"1\"2", "line 4: a double quote is missing, or there is one too many; the row is left out")]
    [InlineData("Constant", "ID,Value", "5,0.1234567891", "line 4, column Value: 0.1234567891 has more than 9 digits after the point and becomes 0.")]
    [InlineData("Skill", "ID,isExposed", "5,1", "line 4, column isExposed: \"1\" is neither T nor F and counts as F")]
    [InlineData("Skill", "ID,AffectAttribute1,PlusAttribute1", "5,StdDamge,AD", "line 4: there is no skill attribute \"StdDamge\", only")]
    [InlineData("Skill", "ID,TakeEffectType", "5,Singel", "line 4: TakeEffectType is \"Singel\" instead of Single or AOE; the skill does no damage")]
    [InlineData("SkillAOE", "ID,Shape", "5,Circle", "line 4: Shape is \"Circle\" instead of Round, Sector or Rect; the skill hits nobody")]
    [InlineData("LootGroup", "ID,ItemAmount,ItemID1,ItemID2", "5,1,17,18", "line 4: ItemAmount is 1, but 2 entries are filled in")]
    [InlineData("MapUI", "ID,FogOfWar", "5,1;2;3", "line 4: FogOfWar needs four numbers")]
    [InlineData("BattleInfomation", "ID,InfoType,Args", "5,3,1", "line 4: Args needs two numbers")]
    [InlineData("SkillBuff", "ID,EffectType,EffectInfo", "5,CharMod,SPEED", "line 4: CharMod has no attribute \"SPEED\", only RS, ED")]
    [InlineData("SkillBuff", "ID,EffectType,EffectInfo", "5,CharMd,SPD", "line 4: there is no effect CharMd, only DOT")]
    [InlineData("SkillBuff", "ID,BuffScript", "5,Embr", "line 4: there is no script \"Embr\"")]
    [InlineData("SkillBuff", "ID,BuffState", "5,Disarm;Blnd", "line 4: there is no state \"Blnd\", only Disarm, Blind")]
    [InlineData("StringUI", "ID,Content", "5,Caf\u00e9", "line 4: \"Caf\uFFFD\" has unreadable characters; save the file as UTF-8; the row is left out")]
    public void AMistakeInAFileIsToldWithItsPlace(string table, string columns, string row, string complaint)
    {
        string rest = new(',', columns.Count(c => c == ',') - 1);
        string good = table == "MapUI" ? "0;0;0;0" : "";
        Write($"tables/{table}.csv", $"remark\n{columns}\n1,{rest}{good}\n{row}\n3,{rest}{good}", Encoding.Latin1);

        var loaded = new TableContent(folder).Load(table)!;

        string line = log.Find(line => line.Contains(".csv"))!;
        Assert.StartsWith(complaint, line[(line.IndexOf(".csv") + 5)..]);
        Assert.Equal(complaint.EndsWith("left out") ? 2 : 3, loaded.Count);
    }

    /// <summary>In the table of maps, row 2 names more players than there is memory for, and row 3 none.</summary>
    [Fact]
    public void ARowWithWhichNoMatchCouldGoOnIsLeftOut()
    {
        Write("tables/Map.csv", "remark\nID,MaxPlayerPerCamp,CampCount\n1,3,2\n2,99999999,2\n3,0,2");
        Assert.Equal([1], ((TableMapScriptable)new TableContent(folder).Load("Map")!).GetAllData().Keys);
        Assert.EndsWith("Map.csv line 4, column MaxPlayerPerCamp: 99999999 is not between 1 and 1000; the row is left out", log[0]);
        Assert.Equal(2, log.Count);
    }

    void Write(string file, string text, Encoding? encoding = null)
    {
        string path = Path.Combine(folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text, encoding ?? Encoding.UTF8);
    }
}
