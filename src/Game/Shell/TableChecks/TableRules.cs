using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.Skill;

namespace ClientDataBase;

/// <summary>Rules for table values that are divisors in a match. A row that breaks one would stop the match by a division by zero.</summary>
static class TableRules
{
    public static TableCheckCustomStrategy Ours()
    {
        var bodies = new TableCheckValidater();
        bodies.AddValidate(nameof(TableCharacter.BodyRadius), new RangeValidate(0.01, 1000));
        var tables = new TableCheckCustomStrategy();
        tables.Register("Character", new ColumnRules(bodies));
        tables.Register("SkillTargetSelect", new RowRules<TableSkillTargetSelect>(FindFault));
        return tables;
    }

    /// <summary>Checks that the shortest and farthest aim of a throw or leap differ, since the aiming stick divides by the difference.</summary>
    static string? FindFault(TableSkillTargetSelect aim)
    {
        if (TableSkillScriptable.Get()?.GetData(aim.ID) is not { } skill) return null;
        bool isThrow = aim.SelectType == SkillCondition.Throw, isLeap = aim is { SelectType: SkillCondition.ByLocation, Location: "Blink" };
        VFixedPoint shortest = isThrow ? skill.AimMinLimit : FMath.Clamp(skill.AimMinLimit, VFixedPoint.Zero, VFixedPoint.One);
        return (isThrow || isLeap) && skill.AimMaxLimit == shortest ? "AimMinLimit and AimMaxLimit of the skill are equal" : null;
    }
}

/// <summary>Removes the rows that break a rule from the table, and logs an error for each.</summary>
/// <param name="findFault">Returns what is wrong with a row in a few words; null for a valid row.</param>
public sealed class RowRules<TRow>(Func<TRow, string?> findFault) : ITableCheckStrategyBase where TRow : TableClassBase
{
    public bool Contains(string tableName) => true;

    public bool Check<T>(ScriptableObjectBase table, ICollection<T> values, string keyFieldName)
    {
        var faults = values.OfType<TRow>().Select(row => (Key: table.KeyOf(row), Fault: findFault(row))).Where(static row => row.Fault is not null).ToArray();
        foreach (var (key, fault) in faults)
        {
            MDebug.LogError($"{table.GetTableName()} {key}: {fault}; the row is left out");
            table.Remove(key);
        }
        return faults.Length == 0;
    }
}

/// <summary>Removes the rows in which a cell breaks a rule of its column, and logs an error for each.</summary>
public sealed class ColumnRules(TableCheckValidater rules) : ITableCheckStrategyBase
{
    public bool Contains(string tableName) => true;

    public bool Check<T>(ScriptableObjectBase table, ICollection<T> values, string keyFieldName) =>
        new RowRules<TableClassBase>(FindFault).Check(table, values, keyFieldName);

    string? FindFault(TableClassBase row)
    {
        foreach (var (field, own) in rules)
        {
            Type type = row.GetType().GetProperty(field)!.PropertyType;
            string cell = row.GetPropertyValue(field)?.ToString() ?? "";
            if (own.Find(rule => rule.Constraint(type) && !rule.Validate(type, cell)) is { } broken) return $"{field} is \"{cell}\", {broken.GetDesc()}";
        }
        return null;
    }
}
