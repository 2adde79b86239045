using System;
using System.Collections.Generic;
using System.Reflection;

namespace Engine.Scenes;

/// <summary>
/// Finds classes by the names that data uses: the simple name, or the full name where two classes with a common base class share the
/// simple one.
/// </summary>
public static class ComponentClasses
{
    static readonly Dictionary<Type, Dictionary<string, Type?>> families = new();
    static int scanned;

    public static Type? Find(string name) => Find(typeof(SceneComponent), name);

    /// <summary>Finds a class among those that derive from <paramref name="family"/> and can be instantiated; null if there is none.</summary>
    public static Type? Find(Type family, string name)
    {
        if (families.TryGetValue(family, out var byName) && byName.TryGetValue(name, out var found)) return found;
        // The class may belong to an assembly that was loaded since the last scan.
        var loaded = AppDomain.CurrentDomain.GetAssemblies();
        if (loaded.Length != scanned) families.Clear();
        scanned = loaded.Length;
        if (!families.TryGetValue(family, out byName)) families[family] = byName = Scan(family, loaded);
        return byName.GetValueOrDefault(name);
    }

    internal static SceneComponent? Make(string name) =>
        Find(name) is { } type ? (SceneComponent)Activator.CreateInstance(type)! : null;

    static Dictionary<string, Type?> Scan(Type family, Assembly[] loaded)
    {
        var found = new Dictionary<string, Type?>();
        string home = family.Assembly.GetName().Name!;
        foreach (var assembly in loaded)
        {
            bool knowsFamily = assembly == family.Assembly
                || Array.Exists(assembly.GetReferencedAssemblies(), a => a.Name == home);
            if (!knowsFamily) continue;
            foreach (var type in assembly.GetTypes())
            {
                if (type.IsAbstract || type.ContainsGenericParameters || !type.IsSubclassOf(family)) continue;
                found[type.FullName!] = type;
                // A simple name that two classes share stands for neither of them.
                found[type.Name] = found.ContainsKey(type.Name) && type.Name != type.FullName ? null : type;
            }
        }
        return found;
    }
}
