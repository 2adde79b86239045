using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text;
using ClientDataBase;

namespace DravGame;

/// <summary>How a stone differs from the one that it would replace, a line for each property.</summary>
public static class RuneStoneCompareUtil
{
    const string Better = "#7df97c", Worse = "#fc733a", Same = "white";
    const int NewText = 4003, LostText = 4004, NoTip = -1;

    /// <summary>An attribute that a stone changes, or the description of one that does something else.</summary>
    readonly record struct Property(string Attribute, int Description, int Value)
    {
        public bool IsSame(Property other) => (Attribute, Description) == (other.Attribute, other.Description);
    }

    /// <param name="equipped">Nothing when the place is free.</param>
    public static string GetRuneStoneDesc(Item stone, Item? equipped)
    {
        List<Property> next = PropertiesOf(stone), last = PropertiesOf(equipped);
        var text = new StringBuilder();
        foreach (Property property in next)
        {
            int place = last.FindIndex(property.IsSame);
            if (place < 0) Add(text, property, property.Value, UiText(NewText), Better);
            else if (property.Value == last[place].Value) Add(text, property, property.Value, "", Same);
            else Add(text, property, property.Value, Change(property, property.Value - last[place].Value), property.Value > last[place].Value ? Better : Worse);
        }
        foreach (Property property in last)
        {
            if (!next.Exists(property.IsSame)) Add(text, property, property.Value, UiText(LostText), Worse);
        }
        return text.ToString();
    }

    static List<Property> PropertiesOf(Item? stone)
    {
        var found = new List<Property>();
        if (stone is null || TableSkillBuffScriptable.Get()?.GetData(stone.Info.RuneBuffIDs) is not { } buff) return found;
        AddEffect(buff.EffectInfo, buff.AttributeEffectFactor);
        AddEffect(buff.EffectInfo1, buff.AttributeEffectFactor1);
        AddEffect(buff.EffectInfo2, buff.AttributeEffectFactor2);
        if (!string.IsNullOrEmpty(buff.BuffScript)) found.Add(new Property("", stone.Info.ItemDescriptionID, 0));
        return found;

        void AddEffect(string attribute, VFixedPoint factor)
        {
            if (!string.IsNullOrEmpty(attribute)) found.Add(new Property(attribute, 0, (int)factor.ToFloat));
        }
    }

    /// <summary>Nothing for an attribute that has no text.</summary>
    static void Add(StringBuilder text, Property property, int value, string suffix, string colour)
    {
        int tip = property.Description > 0 ? property.Description : RowOf(property)?.TipsID ?? NoTip;
        if (tip <= 0) return;
        if (text.Length > 0) text.Append('\n');
        string line = StringMgr.GetStrByID(eStringTypeEnum.BattleItem, tip).Replace("{0}", value.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);
        text.Append(CultureInfo.InvariantCulture, $"<color={colour}>{line}{suffix}</color>");
    }

    static string Change(Property property, int difference) =>
        string.Create(CultureInfo.InvariantCulture, $" ({(difference > 0 ? '↑' : '↓')}{Math.Abs(difference)}{(RowOf(property) is { IsPercentAttribute: true } ? "%" : "")})");

    static TableCharacterAttributes? RowOf(Property property)
    {
        if (TableCharacterAttributesScriptable.Get() is not { } table) return null;
        foreach (TableCharacterAttributes row in table.GetAllData().Values)
        {
            if (row.Name == property.Attribute) return row;
        }
        return null;
    }

    static string UiText(int id) => " " + StringMgr.GetStrByID(eStringTypeEnum.UI, id);
}
