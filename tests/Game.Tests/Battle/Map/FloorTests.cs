using System.Collections.Generic;
using System.Linq;
using DravGame;
using Xunit;
using static Game.Tests.Battle.MapOf;

namespace Game.Tests.Battle.Map;

/// <summary>
/// Searches for places on a floor of seven columns and five rows. Every client must find the same places, and draw as many random numbers for them.
/// </summary>
public sealed class FloorTests : System.IDisposable
{
    readonly Match match = new Match(withContent: false);
    readonly MapDataHolder map = Size(7, 5);

    public FloorTests()
    {
        match.Start();
        BlockSmarter.InitBlockSparseArray();
    }

    public void Dispose() => match.Dispose();

    [Theory]
    [InlineData(0, 0, 0, 0, true)]
    [InlineData(7, 5, 5, 7, true)]
    [InlineData(-0.5f, 2.5f, 2, 0, false)]
    [InlineData(9, -3, -3, 9, false)]
    public void PlacesHaveTheirCells(float x, float z, int row, int column, bool isInside)
    {
        Assert.Equal(new ArrayPt(row, column), BlockSmarter.ConvertVec3ToArrayPt(At(x, z)));
        Assert.Equal(isInside, BlockSmarter.IsInMapRange(At(x, z)));
    }

    /// <summary>The rows hold: x and z from which the search starts, the free cells as "row column", and the cell that is found (null: none).</summary>
    [Theory]
    [InlineData(3.5f, 2.5f, "2 3, 1 3", "2 3")]
    [InlineData(3.5f, 2.5f, "2 4, 1 3", "1 3")]
    [InlineData(3.5f, 2.5f, "3 3, 1 4", "3 3")]
    [InlineData(3.5f, 2.5f, "0 0, 4 6", "0 0")]
    [InlineData(99, 99, "4 5, 3 6", "3 6")]
    [InlineData(3.5f, 2.5f, "", null)]
    public void TheNearestFreeCellIsFoundRingByRing(float x, float z, string free, string? found)
    {
        Free(free);
        Assert.Equal(found, CellOf(BlockSmarter.GetWalkablePosNearby(At(x, z))));
    }

    [Fact]
    public void ARandomPlaceIsFreeAndEndsOnAFullMap()
    {
        Free("1 2");
        Assert.Equal("1 2", CellOf(BlockSmarter.RandomWalkablePt(match.Engine)));
        Free("");
        ulong before = match.Engine.RandomGenerator.Seed;
        Assert.Equal(BlockSmarter.InvalidPt, BlockSmarter.RandomWalkablePt(match.Engine));
        Assert.Equal(before, match.Engine.RandomGenerator.Seed);
    }

    /// <summary>
    /// The rows hold: the number of a region, and its cells as "row column". There are three regions each way: their columns are 0 and 1, 2 and 3, 4 and 5,
    /// their rows 0, 1 and 3.
    /// </summary>
    [Theory]
    [InlineData(0, "0 0, 0 1"), InlineData(1, "0 2, 0 3"), InlineData(4, "1 2, 1 3"), InlineData(8, "3 4, 3 5")]
    public void HeroesAreSpreadOverRegions(int region, string cells)
    {
        var met = new HashSet<string?>();
        for (int i = 0; i < 40; i++) met.Add(CellOf(BlockSmarter.GetHeroGeneratePos(match.Engine, region, 3)));
        Assert.Equal(cells, string.Join(", ", met.Order()));
    }

    [Fact]
    public void CellsKnowTheirItems()
    {
        Item first = Drop(3.5f, 2.5f), second = Drop(3.2f, 2.2f), outside = Drop(99, 2.5f);
        Assert.Equal(["2 3", "2 6"], Found(BlockSmarter.GetNeighborBlockWithItem(At(3.5f, 2.5f), 3)));
        Assert.Equal(["2 3"], Found(BlockSmarter.GetNeighborBlockWithItem(At(3.5f, 2.5f), 2)));
        Assert.Equal(["1 2", "1 4", "3 2", "3 4"], Found(BlockSmarter.GetNeighborBlockWithoutItem(At(3.5f, 2.5f), 1, 1, true, false)));
        Assert.DoesNotContain("2 3", Found(BlockSmarter.GetNeighborBlockWithoutItem(At(3.5f, 2.5f), 0, 1, true, true)));

        BlockSmarter.FlagItemInBlockArray(first, false);
        Assert.Equal(["2 3"], Found(BlockSmarter.GetNeighborBlockWithItem(At(3.5f, 2.5f), 1)));
        BlockSmarter.FlagItemInBlockArray(second, false);
        BlockSmarter.FlagItemInBlockArray(outside, false);
        Assert.Empty(Found(BlockSmarter.GetNeighborBlockWithItem(At(3.5f, 2.5f), 9)));
    }

    /// <summary>Only one side of the square around an explosion has a free cell, which must be found whichever side is drawn first.</summary>
    [Fact]
    public void ExplosionsThrowOntoOneSideOfASquare()
    {
        Free("4 2");
        map.FloorBlockArray[4][2].State = FloorBlockState.EXPLOSIBLE;
        for (int i = 0; i < 8; i++) Assert.Equal("4 2", CellOf(BlockSmarter.NewRandomWalkablePtWithRadius(match.Engine, At(3.5f, 2.5f), VFixedPoint.Two)));
        Assert.Equal(BlockSmarter.InvalidPt, BlockSmarter.NewRandomWalkablePtWithRadius(match.Engine, At(8, 2.5f), VFixedPoint.Two));
    }

    void Free(string cells)
    {
        foreach (BlockList row in map.FloorBlockArray)
            row.Array.ForEach(cell => cell.State = cells.Contains(Name(cell)) ? FloorBlockState.USABLE : FloorBlockState.UNUSABLE);
    }

    Item Drop(float x, float z)
    {
        TableItemInBattleScriptable.Use(new TableItemInBattle { ID = 1, Time = VFixedPoint.One });
        return match.Engine.ItemMgr.CreateItem((eItemID)1, At(x, z))!;
    }

    static string? CellOf(VInt3 place) =>
        place == BlockSmarter.InvalidPt ? null : $"{place.z.ToInt} {place.x.ToInt}";

    static string Name(FloorBlock cell) => $"{cell.ArrayPt.Row} {cell.ArrayPt.Column}";
    static string[] Found(BlockList cells) => [.. cells.Array.Select(Name)];
}
