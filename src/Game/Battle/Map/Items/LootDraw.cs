namespace DravGame;

/// <summary>What falls, by the tables of loot and the chance of the match.</summary>
static class LootDraw
{
    /// <summary>Added to the row's number: in team survival there is more for everybody.</summary>
    const int TeamLoot = 10000;

    public static TableLoot? RowOf(BattleEngine engine, int lootId)
    {
        bool isTeam = engine.Mode == LevelMode.Survival && !engine.Info.OnlyOnePlayerPerCamp;
        return TableLootScriptable.Get()?.GetData(isTeam ? lootId + TeamLoot : lootId);
    }

    /// <summary>What is certain needs no draw.</summary>
    public static bool IsDrawn(BattleEngine engine, TableLoot row, int index)
    {
        VFixedPoint probability = row.GetProbability(index);
        return probability >= VFixedPoint.One || engine.RandomGenerator.Range(VFixedPoint.Zero, VFixedPoint.One) < probability;
    }

    /// <summary>One entry by its weight, counted from 1; 0 for none.</summary>
    /// <param name="quality">Of whoever has earned it.</param>
    public static int PickEntry(BattleEngine engine, TableLootGroup group, VFixedPoint quality)
    {
        VFixedPoint total = VFixedPoint.Zero, sum = VFixedPoint.Zero;
        for (int i = 1; i <= group.ItemAmount; i++) total += group.GetWeight(i, quality);
        VFixedPoint drawn = engine.RandomGenerator.Range(VFixedPoint.Zero, total);
        for (int i = 1; i <= group.ItemAmount; i++)
        {
            sum += group.GetWeight(i, quality);
            if (drawn < sum) return i;
        }
        return 0;
    }
}
