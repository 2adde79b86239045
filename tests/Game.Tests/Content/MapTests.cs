using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using DravGame.MapData;
using Engine.Basics;
using Engine.Content;
using Engine.Physics;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Content;

/// <summary>Checks the scenes of the shipped maps and the maps' records in content/maps.</summary>
public sealed class MapTests : IDisposable
{
    readonly Headless run = Headless.Start(ContentFolder.Path);

    public MapTests() => TableContent.Current = new TableContent(ContentFolder.Path);

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    /// <summary>Ids of the maps that have a record in content/maps.</summary>
    public static TheoryData<int> Maps =>
        [.. Directory.EnumerateFiles(Path.Combine(ContentFolder.Path, "maps"))
            .Select(static file => int.Parse(Path.GetFileNameWithoutExtension(file))).Order()];

    /// <summary>After a change of a map's scene, tools/floors writes the floor in its record anew.</summary>
    [Theory, MemberData(nameof(Maps))]
    public void TheFloorIsThatOfTheScene(int id)
    {
        bool isWritten = Environment.GetEnvironmentVariable("WRITE_FLOORS") is not null;
        if (isWritten) run.Expect("does not have the floor of this scene");
        MapDataHolder map = Load(id);
        HashSet<FloorBlock> usable = FloorSurvey.FindUsable(map);
        if (isWritten) Write(id, map, usable);
        else Assert.True(map.FloorFingerprint == FloorSurvey.Fingerprint(map)
            && map.FloorBlockArray.All(row => row.Array.TrueForAll(cell => cell.IsUsable() == usable.Contains(cell))),
            $"content/maps/{id}.json has another floor than its scene: run tools/floors");
    }

    [Fact]
    public void EachQuarterHasItsLetterOnTheGround()
    {
        Load(7);
        foreach (string letter in new[] { "A", "B", "C", "D" })
            Assert.InRange(World.Find($"Map/Letter {letter}/Letter")!.Get<Text>()!.FontSize, 40, 60);
    }

    [Fact]
    public void FaultsOfAMapSceneAreReported()
    {
        foreach (int id in Maps.Select(static row => row.Data))
        {
            Load(id);
            Assert.Empty(MapScenes.FindFaults(id));
        }
        MapDataHolder map = Load(1);
        map.GetCampConfig(1)!.SpawnPositions = [];
        map.GetCampConfig(2)!.SpawnPositions[0].Position = new Vec3(500, 0, 0);
        map.Areas.RemoveAll(static area => area.Object.Name == "Healing");
        Assert.Equal(["scenes/Crossing.xml has no spawnPositions for camp 1", "scenes/Crossing.xml has no floor below the spawnPositions of camp 2",
            .. Enumerable.Repeat("scenes/Crossing.xml has the area \"Healing\", which does nothing: the MapDataHolder does not name it among its areas", 2)],
            MapScenes.FindFaults(1));

        // A new stone that stops nobody leaves the floor as it was measured; a wall does not.
        Load(2);
        SolidBox.Put(new Vec3(0, 0.2f, 9), new Vec3(2, 0.4f, 1));
        Assert.Empty(MapScenes.FindFaults(2));
        SolidBox.Put(new Vec3(0, 1.5f, 9), new Vec3(2, 3, 1));
        Assert.Equal(["maps/2.json has another floor than scenes/CrossingNight.xml, so computer heroes may get stuck: run tools/floors to measure it"],
            MapScenes.FindFaults(2));
    }

    [Fact]
    public void TheCrossingIsTheSameForBothCamps()
    {
        MapDataHolder map = Load(1);
        var shapes = World.All<Collider>().Where(shape => shape.IsOn)
            .Select(shape => (shape.Object.Layer, Rounded(shape.Bounds.Min), Rounded(shape.Bounds.Max))).ToHashSet();
        Assert.All(shapes, shape => Assert.Contains(Twin(shape), shapes));
        var cells = map.FloorBlockArray.SelectMany(row => row.Array).Select(cell => cell.IsUsable() ? MathF.Round(cell.YCoordinate, 3) : float.NaN).ToList();
        Assert.Equal(cells, Enumerable.Reverse(cells));

        static Vec3 Rounded(Vec3 point) => new(MathF.Round(point.X, 3), MathF.Round(point.Y, 3), MathF.Round(point.Z, 3));
        static (int, Vec3, Vec3) Twin((int Layer, Vec3 Min, Vec3 Max) shape) =>
            (shape.Layer, new(0 - shape.Max.X, shape.Min.Y, 0 - shape.Max.Z), new(0 - shape.Min.X, shape.Max.Y, 0 - shape.Min.Z));
    }

    [Theory]
    [InlineData(4), InlineData(5), InlineData(1), InlineData(6)]
    public void TheMiddleIsNotSeenFromAnyCamp(int id)
    {
        MapDataHolder map = Load(id);
        Vec3 eyes = Vec3.Up * Character.EyeHeight.ToFloat;
        foreach (Placement point in map.CampConfigHolders.SelectMany(camp => camp.SpawnPositions))
        {
            Vec3 way = map.EndCameraFocusPoint!.Position - point.Position;
            Assert.True(Rays.Nearest(point.Position + eyes, way, way.Length, LayerManager.Mask.AllBlockSight, out _), point.ToString());
            Assert.True(Vec3.Dot(point.Forward, way) > 0);
        }
    }

    [Fact]
    public void TheLandingsAreAsWideAsTheMapShows()
    {
        Load(17);
        Assert.All(World.All<OccupyArea>(), static area => Assert.Equal(2 * area.Radius, area.Object.Get<Collider>()!.Bounds.Size.X, 0.01f));
    }

    [Theory]
    [InlineData(2), InlineData(7), InlineData(16)]
    public void AreasWithARoundMarkEndWhereItDoes(int id)
    {
        Load(id);
        var marked = World.All<BaseArea>().FindAll(static area => area.Placement.Find("Pad") is { Object.Active: true });
        Assert.NotEmpty(marked);
        Assert.All(marked, static area =>
            Assert.Equal(area.Placement.Find("Pad")!.WorldScale.X, Assert.IsType<SphereCollider>(area.Object.Get<Collider>()).Bounds.Size.X, 0.01f));
    }

    [Theory]
    [InlineData(3), InlineData(9)]
    public void FoodAppearsBesideEveryHeroWhenAGrowthMatchOpens(int id)
    {
        MapDataHolder map = Load(id);
        int opening = GameConst.ConstIORefreshDelay.Whole;
        List<RunesGenerator> food = map.RunesGenerators.FindAll(point => point.FirstTime == opening && point.ItemEnumList.Contains(eItemID.BaseScoreBall1));
        Assert.All(map.HeroSpwanPoints, start => Assert.Contains(food, point => (point.Placement.Position - start!.Position).Length < 5));
    }

    [Theory]
    [InlineData(1), InlineData(5), InlineData(10)]
    public void WallsStopLeapsOutOfTheArena(float height)
    {
        Load(1);
        for (int degrees = 0; degrees < 360; degrees += 5)
        {
            Vec3 outward = new(MathF.Sin(degrees * MathF.PI / 180), 0, MathF.Cos(degrees * MathF.PI / 180));
            Assert.True(Rays.Nearest(Vec3.Up * height, outward, 40, LayerManager.Mask.AllBlockMove, out _), outward.ToString());
        }
    }

    MapDataHolder Load(int id)
    {
        SceneChange.Request(TableMapScriptable.Get()!.GetData(id)!.LogicScene);
        run.Frames();
        Assert.Equal(id.ToString(), MapDataHolder.Instance!.mapExport_mapDataID);
        return MapDataHolder.Instance;
    }

    /// <summary>Writes only the floor into the map's record: which objects take part in a match is written there by hand.</summary>
    static void Write(int id, MapDataHolder map, HashSet<FloorBlock> usable)
    {
        foreach (BlockList row in map.FloorBlockArray)
            row.Array.ForEach(cell => cell.State = usable.Contains(cell) ? FloorBlockState.USABLE : FloorBlockState.UNUSABLE);
        string file = Path.Combine(ContentFolder.Path, "maps", id + ".json");
        var record = new MapDataJsonContainer();
        new FloorBlockDataLoader().SaveFromHolder(record, map);
        JsonNode text = JsonNode.Parse(File.ReadAllText(file))!;
        text["floorBlockArray"] = JsonSerializer.SerializeToNode(record.floorBlockArray, MapDataToJsonUtility.Json);
        File.WriteAllText(file, text.ToJsonString(MapDataToJsonUtility.Json) + "\n");
    }
}
