using System;
using System.Collections.Generic;

namespace Engine.Scenes;

/// <summary>
/// Classes by the names that data uses: the simple name, or the full name where two classes of one family
/// share it.
/// </summary>
public static class ComponentClasses
{
    static readonly Dictionary<Type, Dictionary<string, Type?>> families = new();

    public static Type? Find(string name) => Find(typeof(SceneComponent), name);

    /// <summary>Among the classes that derive from <paramref name="family"/> and can be made.</summary>
    public static Type? Find(Type family, string name)
    {
        if (!families.TryGetValue(family, out var byName)) families[family] = byName = Scan(family);
        return byName.GetValueOrDefault(name);
    }

    internal static SceneComponent? Make(string name) =>
        Find(name) is { } type ? (SceneComponent)Activator.CreateInstance(type)! : null;

    static Dictionary<string, Type?> Scan(Type family)
    {
        var found = new Dictionary<string, Type?>();
        string home = family.Assembly.GetName().Name!;
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            bool knowsFamily = assembly == family.Assembly
                || Array.Exists(assembly.GetReferencedAssemblies(), a => a.Name == home);
            if (!knowsFamily) continue;
            foreach (var type in assembly.GetTypes())
            {
                if (type.IsAbstract || type.ContainsGenericParameters || !type.IsSubclassOf(family)) continue;
                found[type.FullName!] = type;
                // Two of one simple name: neither goes by it.
                found[type.Name] = found.ContainsKey(type.Name) && type.Name != type.FullName ? null : type;
            }
        }
        return found;
    }
}
