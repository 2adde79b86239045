using System;
using System.IO;
using System.Linq;
using System.Text;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Ostra.CSV;
using Xunit;
using static Ostra.CSV.CsvValue;

namespace Game.Tests.Tables.Csv;

public sealed class CsvConfigReaderTests : IDisposable
{
    public void Dispose() => StaticState.Reset();

    [Fact]
    public void RecordsAreFoundByKeyAndInGroups()
    {
        var reader = Read("""
            KS,i,fi,ax
            id,count,weight,points
            a,1,1,0.5;;2
            # a comment

            "b,c",,1.00005,
            d,3,2,1
            """);

        Assert.Equal(CsvValueType.String, reader.KeyType);
        Assert.Equal(["id", "count", "weight", "points"], reader.FieldNames);
        var a = reader["a"]!;
        Assert.Equal(1, (int)a["count"]!);
        Assert.True(a["id"] is { IsKey: true, Sequence: 0 });
        Assert.Equal([0.5f, 0, 2], ((VFixedPoint[])a["points"]!.Value).Select(point => point.ToFloat));
        Assert.Equal(0, (int)reader["b,c"]![1]!);
        Assert.Equal([a, reader["b,c"]!], reader.GetConfigsByIndex("weight", 1)!);
        Assert.Null(reader.GetConfigsByIndex("count", 1));
        Assert.Null(reader["e"]);
    }

    [Theory]
    [InlineData("", "miss key in header.")]
    [InlineData("i\nid\n1", "miss key in header.")]
    [InlineData("ki,KS\n", "already has keyks")]
    [InlineData("ki,aii\n", "error header:a")]
    [InlineData("ki,i\nid,id", "same field name:id")]
    [InlineData("ki,i\nid", "fields length error,id")]
    [InlineData("ki,i\nid,n\n1,2\n1,3", "already contains key :1")]
    [InlineData("ki,b\nid,n\n1,1", "parse bool error,string is 1")]
    [InlineData("ki,ai\nid,n\n1,1;x", "parse int error,string is x")]
    public void MistakesAreNamed(string text, string message) =>
        Assert.Equal(message, Assert.Throws<CsvException>(() => Read(text)).Message);

    [Fact]
    public void NumbersOfAllKindsCompareAndConvert()
    {
        CsvValue five = 5;
        Assert.Equal(five, 5.00005f);
        Assert.Equal(five, 4.99995);
        Assert.NotEqual(five, 5.001f);
        Assert.NotEqual(five, "5");
        Assert.NotEqual(five, VFixedPoint.Create(5L));
        Assert.Equal(new CsvValue(CsvValueType.ArrayInt, "1;;3"), new CsvValue(CsvValueType.ArrayInt, "1;0;3"));
        Assert.Equal(int.MaxValue, (int)(CsvValue)2147483648f);
        Assert.Equal("can not change to int, but is 2147483648", Assert.Throws<CsvException>(() => (int)(CsvValue)2147483648L).Message);
        Assert.Equal("this is not a float[], but is 7", Assert.Throws<CsvException>(() => (float[])new CsvValue(CsvValueType.ArrayInt, "7;8")).Message);
    }

    [Fact]
    public void ASetFieldKeepsTheSmallestNumber()
    {
        var config = new CsvConfig();
        config.Set("x", new VFixedPoint(1));
        config.Set("x", new VFixedPoint(2));
        Assert.Equal(2, ((VFixedPoint)config.Clone()["x"]!).ValueBar);
    }

    [Fact]
    public void TheHolderStopsAtABrokenText()
    {
        using var log = new LogLines();
        var holder = new CsvHolder();
        foreach (string name in new[] { "good", "broken", "late" })
            holder.CsvTextAssets.Add(new TextAsset(name, Encoding.UTF8.GetBytes(name == "broken" ? "" : "ki\nid")));

        holder.ForceLoadAllCsv();

        Assert.Equal(["good"], CsvHolder.CsvDictionary.Keys);
        Assert.Equal(["broken has error! miss key in header."], log);
    }

    static CsvConfigReader Read(string text)
    {
        var reader = new CsvConfigReader();
        reader.Read(new StringReader(text));
        return reader;
    }
}
