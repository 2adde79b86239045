using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace DravGame.GM;

/// <summary>A command in the developers' menu: a property that is set, or a method that is run with at most one value.</summary>
public sealed class DebugCommand
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    readonly object sheet;
    readonly MemberInfo member;

    DebugCommand(object sheet, MemberInfo member, DebugCommandMeta meta)
    {
        (this.sheet, this.member, Meta) = (sheet, member, meta);
        if (member is PropertyInfo property) (ValueType, InitialValue) = (property.PropertyType, property.GetValue(sheet));
        else if (((MethodInfo)member).GetParameters() is [var only])
            (ValueType, InitialValue) = (only.ParameterType, only.HasDefaultValue ? only.DefaultValue : null);
    }

    public DebugCommandMeta Meta { get; }

    /// <summary>Type of the value that the developers' command takes; null for a method without a value.</summary>
    public Type? ValueType { get; }
    public object? InitialValue { get; }

    /// <summary>Returns a command for each member of an object that is marked as one, except methods that take more than one value.</summary>
    public static IEnumerable<DebugCommand> Of(object sheet) =>
        from member in sheet.GetType().GetMembers(Own)
        let meta = member.GetCustomAttribute<DebugCommandMeta>()
        where meta is not null && member is not MethodInfo { IsGenericMethod: true }
            && (member is PropertyInfo || member is MethodInfo method && method.GetParameters().Length < 2)
        select new DebugCommand(sheet, member, meta);

    public void Run(object? value)
    {
        if (member is PropertyInfo property) property.SetValue(sheet, value);
        else ((MethodInfo)member).Invoke(sheet, ValueType is null ? [] : [value]);
    }
}
