using System.Collections.Generic;
using System.Linq;
using DravGame.Framework;

namespace DravGame;

/// <summary>Rounding and bounds of one character attribute, or the names of up to three attributes that buffs change together under one name.</summary>
public sealed class PropertyDefine
{
    static PropertyDefine() => StaticState.OnReset(static () => Defines = []);

    PropertyDefine(TableCharacterAttributes row)
    {
        NeedRound = row.IsINT;
        Min = row.MinValue;
        Max = row.MaxValue;
        SubProperties = [.. new[] { row.Attribute1, row.Attribute2, row.Attribute3 }.Where(name => name != "")];
    }

    /// <summary>Definitions of the character attributes by name, case-sensitive.</summary>
    public static Dictionary<string, PropertyDefine> Defines { get; private set; } = [];

    public bool NeedRound { get; }
    public VFixedPoint Min { get; }
    public VFixedPoint Max { get; }
    public string[] SubProperties { get; }

    /// <summary>Reads the table of attribute definitions again. Of two rows with the same name the first counts.</summary>
    public static void Reload()
    {
        Defines = [];
        if (TableCharacterAttributesScriptable.Get() is not { } table) return;
        foreach (TableCharacterAttributes row in table.GetAllData().Values) Defines.TryAdd(row.Name, new PropertyDefine(row));
    }

    public static PropertyDefine? GetPropertyDefine(string propertyName) => Defines.GetValueOrDefault(propertyName);
    public static bool IsInt(string propertyName) => GetPropertyDefine(propertyName) is { NeedRound: true };
    public static string[]? GetSubProperties(string propertyName) => GetPropertyDefine(propertyName)?.SubProperties;

    /// <summary>Rounds and clamps the value of an attribute as its table row says. Without a row the value stays as it is.</summary>
    public static void Clamp(string propertyName, ref VFixedPoint value)
    {
        if (GetPropertyDefine(propertyName) is not { } define) return;
        if (define.NeedRound) value = value.Round();
        value = FMath.Clamp(value, define.Min, define.Max);
    }
}
