using System;
using System.Collections.Generic;
using System.Linq;

namespace DravGame;

/// <summary>
/// Finds the classes derived from <typeparamref name="TBase"/> by the names that data uses; the letter case counts. A new class
/// needs no registration: the assembly is searched once.
/// </summary>
public static class NamedClasses<TBase> where TBase : class
{
    static readonly Dictionary<string, Type> byName = typeof(TBase).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(TBase)))
        .ToDictionary(type => type.Name);

    public static IEnumerable<Type> All => byName.Values;

    public static Type? Find(string name) => byName.GetValueOrDefault(name);
}
