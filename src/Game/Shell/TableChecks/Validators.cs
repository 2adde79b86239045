using System;
using System.Globalization;
using System.IO;
using System.Linq;
using DravGame;

namespace ClientDataBase;

/// <summary>Base of the rules that check the cells of tables. Applies to columns of all types unless a derived class restricts that.</summary>
public abstract class CellRule : ITableCheckValidateNodeBase
{
    public virtual bool Constraint(Type type) => true;
    public abstract bool Validate(Type fieldType, string fieldVaule);
    public abstract string GetDesc();
}

/// <summary>Base of the rules that apply only to text columns.</summary>
public abstract class TextRule : CellRule
{
    public override bool Constraint(Type type) => type == typeof(string);
}

public sealed class EqualValidate(string? val) : CellRule
{
    public override bool Validate(Type fieldType, string fieldVaule) => fieldVaule == val;
    public override string GetDesc() => $"相等性验证==({val})";
}

public sealed class NoEqualValidate(string? val) : CellRule
{
    public override bool Validate(Type fieldType, string fieldVaule) => fieldVaule != val;
    public override string GetDesc() => $"不等性验证!=({val})";
}

public sealed class NoEmptyValidate : CellRule
{
    public override bool Validate(Type fieldType, string fieldVaule) => !string.IsNullOrEmpty(fieldVaule);
    public override string GetDesc() => "验证字段非空(non empty requested)";
}

/// <summary>Checks that a number is in a range. For whole numbers, the fractions of the bounds are cut off.</summary>
public sealed class RangeValidate(double min, double max) : CellRule
{
    public override bool Constraint(Type type) =>
        type == typeof(int) || type == typeof(long) || type == typeof(float) || type == typeof(double) || type == typeof(VFixedPoint);

    public override bool Validate(Type fieldType, string fieldVaule)
    {
        if (!Constraint(fieldType)) return false;
        if (fieldType != typeof(int) && fieldType != typeof(long))
            return Utility.TypeRelate.StringToCommonType<double>(fieldVaule) is var real && real >= min && real <= max;
        long value = Utility.TypeRelate.StringToCommonType<long>(fieldVaule);
        return value >= (long)min && value <= (long)max;
    }

    public override string GetDesc() => string.Create(CultureInfo.InvariantCulture, $"数值范围验证({min}, {max})");
}

/// <summary>Checks that a row of another table has the cell's value in a given column.</summary>
public sealed class FieldDependentValidate(string table, string field) : CellRule
{
    public override bool Validate(Type fieldType, string fieldVaule) => ClientDataBaseManager.Get().LoadTable(table)?.CheckField(field, fieldVaule) == true;
    public override string GetDesc() => $"验证值是否存在于[{table}:{field}]";
}

/// <summary>Checks only the cells that pass a first rule, the filter, by a second one; all other cells are valid.</summary>
public sealed class FilterValidate(ITableCheckValidateNodeBase? filter, params ITableCheckValidateNodeBase[] childCheckValidateNodes) : CellRule
{
    public override bool Validate(Type fieldType, string fieldVaule) => filter is not null && childCheckValidateNodes.Length > 0
        && (!filter.Validate(fieldType, fieldVaule) || childCheckValidateNodes[0].Validate(fieldType, fieldVaule));

    public override string GetDesc() => childCheckValidateNodes is [var first, ..] ? $"过滤的子结点:[{first.GetType().Name}]({first.GetDesc()})" : "过滤结点";
}

/// <summary>Checks cells by Lua code; see <see cref="ClientDataChecker.LuaCall"/>.</summary>
public sealed class LuaValidate(string code) : CellRule
{
    public override bool Validate(Type fieldType, string fieldVaule) => fieldVaule == "" || ClientDataChecker.Instance.LuaCall(code, fieldVaule);
    public override string GetDesc() => "用lua代码来验证";
}

/// <summary>Checks that the client has a class of that name in the namespace <paramref name="root"/>.</summary>
public sealed class ClassExist(string root) : TextRule
{
    public override bool Validate(Type fieldType, string fieldVaule) =>
        fieldVaule == "" || typeof(ClassExist).Assembly.GetType($"{root}.{fieldVaule}") is not null
        || AppDomain.CurrentDomain.GetAssemblies().Any(assembly => assembly.GetType($"{root}.{fieldVaule}") is not null);

    public override string GetDesc() => "脚本文件是否存在检查";
}

public sealed class DirectoryExistValidate(string root) : TextRule
{
    public override bool Validate(Type fieldType, string fieldVaule) =>
        fieldVaule != "" && (Directory.Exists(fieldVaule) || Directory.Exists($"{root.TrimEnd('/')}/{fieldVaule}"));

    public override string GetDesc() => "验证目录是否存在(string requested)";
}

public sealed class FileExistValidate(string root) : TextRule
{
    const string Template = ".xml";

    public override bool Validate(Type fieldType, string fieldVaule) =>
        fieldVaule == "" || $"{root.TrimEnd('/')}/{fieldVaule}" is var file && (File.Exists(file) || File.Exists(file + Template));

    public override string GetDesc() => "验证文件是否存在(string requested)";
}

public sealed class SpriteExistValidate : TextRule
{
    public override bool Validate(Type fieldType, string fieldVaule) => fieldVaule == "" || DravUIUtility.GetSpriteFromSheet(fieldVaule) is not null;
    public override string GetDesc() => "UI贴图位置检查";
}
