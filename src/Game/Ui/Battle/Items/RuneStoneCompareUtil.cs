using System.Collections.Generic;
using System.Linq;

namespace DravGame;

/// <summary>Compares a rune stone with the one that it would replace, with a line for each property.</summary>
public static class RuneStoneCompareUtil
{
    /// <summary>A property of a rune stone: an attribute that it changes, or the description of a special effect.</summary>
    readonly record struct RuneStoneProperty(string Attribute, int Description, int Val)
    {
        public bool IsSame(RuneStoneProperty other) => (Attribute, Description) == (other.Attribute, other.Description);
    }

    /// <param name="equipedStone">The rune stone that the hero wears now; null when its place is free.</param>
    public static string GetRuneStoneDesc(Item stone, Item? equipedStone) =>
        string.Join('\n', GetRuneStoneDiffDesc(stone, equipedStone).Select(static result => result.GetTip(true)));

    /// <summary>Lists the properties of the new rune stone, then those that only the worn stone has.</summary>
    public static List<RuneStoneCompareResult> GetRuneStoneDiffDesc(Item stone, Item? equipedStone)
    {
        List<RuneStoneProperty> next = PropertiesOf(stone), last = PropertiesOf(equipedStone);
        var results = new List<RuneStoneCompareResult>();
        foreach (RuneStoneProperty property in next)
        {
            int place = last.FindIndex(property.IsSame);
            if (place < 0) Add(CompareStatus.New, property, property.Val, 0);
            else Add(Compare(property.Val - last[place].Val), property, property.Val, last[place].Val);
        }
        foreach (RuneStoneProperty property in last)
        {
            if (!next.Exists(property.IsSame)) Add(CompareStatus.Lost, property, 0, property.Val);
        }
        return results;

        void Add(CompareStatus status, RuneStoneProperty property, int value, int before)
        {
            TableCharacterAttributes? row = RowOf(property);
            int tip = property.Attribute == "" ? property.Description : row is { TipsID: > 0 } ? row.TipsID : RuneStoneCompareResult.NoTip;
            results.Add(new RuneStoneCompareResult(status, value, before, tip, row is { IsPercentAttribute: true }));
        }
    }

    static CompareStatus Compare(int difference) =>
        difference == 0 ? CompareStatus.Unchanged : difference > 0 ? CompareStatus.Increase : CompareStatus.Reduce;

    static List<RuneStoneProperty> PropertiesOf(Item? stone)
    {
        var found = new List<RuneStoneProperty>();
        if (stone is null || TableSkillBuffScriptable.Get()?.GetData(stone.Info.RuneBuffIDs) is not { } buff) return found;
        AddEffect(buff.EffectInfo, buff.AttributeEffectFactor);
        AddEffect(buff.EffectInfo1, buff.AttributeEffectFactor1);
        AddEffect(buff.EffectInfo2, buff.AttributeEffectFactor2);
        if (!string.IsNullOrEmpty(buff.BuffScript)) found.Add(new RuneStoneProperty("", stone.Info.ItemDescriptionID, 0));
        return found;

        void AddEffect(string attribute, VFixedPoint factor)
        {
            if (!string.IsNullOrEmpty(attribute)) found.Add(new RuneStoneProperty(attribute, 0, (int)factor.ToFloat));
        }
    }

    static TableCharacterAttributes? RowOf(RuneStoneProperty property) =>
        TableCharacterAttributesScriptable.Get()?.GetAllData().Values.FirstOrDefault(row => row.Name == property.Attribute);
}
