namespace DravGame;

/// <summary>Draws loot from the loot tables, with the match's random generator.</summary>
static class LootDraw
{
    /// <summary>Number to add to the ID of a loot row in survival matches between teams, which have loot rows of their own.</summary>
    const int TeamLoot = 10000;

    public static TableLoot? RowOf(BattleEngine engine, int lootId)
    {
        bool isTeam = engine.Mode == LevelMode.Survival && !engine.Info.OnlyOnePlayerPerCamp;
        return TableLootScriptable.Get()?.GetData(isTeam ? lootId + TeamLoot : lootId);
    }

    /// <summary>Whether a loot group is drawn. Draws no random number for a group that is certain.</summary>
    public static bool IsDrawn(BattleEngine engine, TableLoot row, int index)
    {
        VFixedPoint probability = row.GetProbability(index);
        return probability >= VFixedPoint.One || engine.RandomGenerator.Range(VFixedPoint.Zero, VFixedPoint.One) < probability;
    }

    /// <summary>Draws an entry of a loot group by weight. Returns its number, counted from 1; 0 for none.</summary>
    /// <param name="quality">Loot quality of the character who has earned the loot.</param>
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
