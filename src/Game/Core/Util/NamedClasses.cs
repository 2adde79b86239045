using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame;

/// <summary>
/// The classes of one family by the names that data gives them, letter case included. A class joins by deriving from
/// the family's base; the assembly is looked through once.
/// </summary>
public static class NamedClasses<TBase> where TBase : class
{
    static readonly Dictionary<string, Type> byName = typeof(TBase).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(TBase)))
        .ToDictionary(type => type.Name);

    public static IEnumerable<Type> All => byName.Values;

    public static Type? Find(string name) => byName.GetValueOrDefault(name);
}
