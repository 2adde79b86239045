using System;
using System.Collections.Generic;

namespace Engine.Scenes;

/// <summary>
/// Component classes by the names that templates use: the simple name, or the full name where two
/// classes share it.
/// </summary>
public static class ComponentClasses
{
    static Dictionary<string, Type?>? byName;

    public static Type? Find(string name)
    {
        byName ??= Scan();
        return byName.GetValueOrDefault(name);
    }

    internal static SceneComponent? Make(string name) =>
        Find(name) is { } type ? (SceneComponent)Activator.CreateInstance(type)! : null;

    static Dictionary<string, Type?> Scan()
    {
        var found = new Dictionary<string, Type?>();
        string engine = typeof(SceneComponent).Assembly.GetName().Name!;
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            bool knowsComponents = assembly == typeof(SceneComponent).Assembly
                || Array.Exists(assembly.GetReferencedAssemblies(), a => a.Name == engine);
            if (!knowsComponents) continue;
            foreach (var type in assembly.GetTypes())
            {
                if (type.IsAbstract || type.ContainsGenericParameters || !type.IsSubclassOf(typeof(SceneComponent))) continue;
                found[type.FullName!] = type;
                // Two of one simple name: neither goes by it.
                found[type.Name] = found.ContainsKey(type.Name) && type.Name != type.FullName ? null : type;
            }
        }
        return found;
    }
}
