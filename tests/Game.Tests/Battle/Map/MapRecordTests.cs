using System;
using System.Linq;
using System.Text.Json;
using DravGame;
using DravGame.Framework;
using DravGame.MapData;
using Engine.Basics;
using Engine.Running;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle.Map;

public sealed class MapRecordTests : IDisposable
{
    readonly Headless run = Headless.Start();

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    /// <summary>The scene has the areas of all variants of a map. A record must name the ids of those that stay, in the same order.</summary>
    [Theory]
    [InlineData("1 2 3 4", "1 2 3 4", null)]
    [InlineData("2 4", "2 4", null)]
    [InlineData("", "", null)]
    [InlineData("2 5", "2", "Error when parse mapDataHolder! Mismatch Area ID: 5")]
    [InlineData("1 2 3 4 5", "1 2 3 4", "Assumption failed. HolderDataList.Count < Area.Length.")]
    public void ARecordChoosesAmongTheAreas(string chosen, string left, string? problem)
    {
        if (problem is not null) run.Expect(problem);
        run.Expect("Assumption failed. holder.Area.Count != json.Area.Length.");
        var scene = Enumerable.Range(1, 4).Select(id => Grass((uint)id)).ToList();
        MapDataHolder map = MapOf.Size(1, 1, map => map.Areas.AddRange(scene));
        Record([.. Ids(chosen).Select(id => new AreaData { id = id, areaType = AreaType.Grass, grass = new() { gid = 7 } })]).LoadToHolder(map);

        Assert.Equal(Ids(left), map.Areas.Select(area => area.AreaID));
        Assert.Equal(Ids(left), scene.Where(area => area.Object.Active).Select(area => area.AreaID));
        Assert.All(map.Areas, area => Assert.Equal(problem is null ? 7 : 0, ((GrassArea)area).GrassGroupId));
        Assert.Equal(problem is not null, run.Log.Any(line => line.Contains(problem ?? "Assumption")));
    }

    [Fact]
    public void ASavedMapRecordLoadsUnchanged()
    {
        GrassArea grass = Grass(3);
        grass.GrassGroupId = 5;
        grass.Placement.LocalPosition = new Vec3(1, 2, 3);
        MapDataHolder map = MapOf.Size(5, 3, map => map.Areas.Add(grass));
        map.FloorBlockArray[2][4].State = FloorBlockState.UNUSABLE;
        map.FloorBlockArray[1][0].State = FloorBlockState.COUNT;
        var record = new MapDataJsonContainer();
        record.SaveFromHolder("x", map);
        record = JsonSerializer.Deserialize<MapDataJsonContainer>(JsonSerializer.Serialize(record, MapDataToJsonUtility.Json), MapDataToJsonUtility.Json)!;
        Assert.Equal((15, 4), (record.floorBlockArray.packedDataCount, record.floorBlockArray.packedData.Length));

        grass.GrassGroupId = 0;
        grass.Placement.LocalPosition = Vec3.Zero;
        foreach (BlockList row in map.FloorBlockArray) row.Array.ForEach(static cell => cell.State = FloorBlockState.EXPLOSIBLE);
        record.LoadToHolder(map);
        Assert.Equal((5, new Vec3(1, 2, 3)), (grass.GrassGroupId, grass.Placement.LocalPosition));
        Assert.Equal("00000 30000 00002",
            string.Join(' ', map.FloorBlockArray.Select(row => string.Concat(row.Array.Select(cell => Math.Min((int)cell.State, 3))))));
    }

    /// <summary>A record that is refused must leave the whole map unchanged.</summary>
    [Theory]
    [InlineData(14, 4), InlineData(15, 3)]
    public void AFloorOfAnotherSizeIsRefused(int cells, int units)
    {
        run.Expect("does not have the floor of this scene");
        MapDataHolder map = MapOf.Size(5, 3);
        MapDataJsonContainer record = Record();
        record.floorBlockArray = new() { packedDataCount = cells, packedData = [.. Enumerable.Repeat((ushort)255, units)] };
        record.LoadToHolder(map);
        Assert.All(map.FloorBlockArray.SelectMany(row => row.Array), cell => Assert.True(cell.IsUsable()));
    }

    [Fact]
    public void FourCellsShareAUnit()
    {
        var buffer = new TwoBitDataBuffer(4);
        foreach (var (cell, value) in new[] { 2, 1, 0, 3 }.Index()) buffer.SetValue(cell, value);
        Assert.Equal([201], buffer.data);
    }

    static uint[] Ids(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(uint.Parse)];

    static MapDataJsonContainer Record(params AreaData[] areas) =>
        new() { areas = areas, floorBlockArray = new() { packedDataCount = 1, packedData = [0] } };

    static GrassArea Grass(uint id)
    {
        var grass = new SceneObject("Grass").Add<GrassArea>();
        grass.AreaID = id;
        return grass;
    }
}
