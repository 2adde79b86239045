using System;
using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Tables.Growth;

public sealed class GrowthTableTests : IDisposable
{
    readonly LogLines log = [];

    public void Dispose() => log.Dispose();

    [Theory]
    [InlineData(1f, 7, 7)]
    [InlineData(1.5f, 7, 10)]
    [InlineData(1.5f, -7, -10)]
    [InlineData(0.25f, 3, 0)]
    public void ExperienceIsScaledAndCutTowardZero(float coef, int column, int expected)
    {
        var row = new TableIOExp { SumExp = column, LevelupExp = column };
        Assert.Equal(expected, row.GetSumExp(VFixedPoint.Create(coef)));
        Assert.Equal(expected, row.GetLevelUpExp(VFixedPoint.Create(coef)));
    }

    [Fact]
    public void ChancesAndEntriesAreCountedFromOne()
    {
        var loot = new TableLoot { GroupID1 = 5, GroupID6 = 8, Probability6 = VFixedPoint.Half };
        Assert.Equal((5, 8, VFixedPoint.Half), (loot.GetGroupID(1), loot.GetGroupID(6), loot.GetProbability(6)));

        var group = new TableLootGroup { ItemID10 = 9, Amount2 = 3, Weight3a = 10, Weight3b = 3 };
        Assert.Equal((9, 3), (group.GetItemID(10), group.GetAmount(2)));
        Assert.Equal(VFixedPoint.Create(18), group.GetWeight(3, VFixedPoint.Create(1.5f)));
        Assert.Empty(log);

        Assert.Equal((0, VFixedPoint.Zero), (loot.GetGroupID(0), loot.GetProbability(7)));
        Assert.Equal((0, 0, VFixedPoint.Zero), (group.GetItemID(11), group.GetAmount(-1), group.GetWeight(0, VFixedPoint.One)));
        Assert.Equal(
        [
            "TableLoot.GetGroupID错误 Index = 0", "TableLoot.GetProbability错误 Index = 7", "TableLootGroup.GetItemID错误 Index = 11",
            "TableLootGroup.GetAmount错误 Index = -1", "TableLootGroup.GetWeight错误 Index = 0",
        ], log);
    }

    [Fact]
    public void GroupsThatContainThemselvesAreLeftOut()
    {
        string Group(int id, int type, params int[] entries) =>
            $",{id},{type},{entries.Length}" + string.Concat(Enumerable.Range(0, 10).Select(i => $",,{entries.ElementAtOrDefault(i)},1,,1"));
        var groups = new TableLootGroupScriptable();

        groups.LoadGameTable(string.Join('\n', Group(0, 0), Group(0, 0),
            Group(1, 2, 2, 3), Group(2, 2, 4), Group(3, 1, 3), Group(4, 2, 3, 2), Group(5, 2, 5), Group(6, 2, 3, 3)));

        // Loot groups 2 and 4 contain each other: without 2 the others are sound. Group 3 holds items, not groups.
        Assert.Equal([1, 3, 4, 6], groups.GetAllData().Keys);
        Assert.Equal(["Loot group 2 contains itself and is left out", "Loot group 5 contains itself and is left out"], log);
    }
}
