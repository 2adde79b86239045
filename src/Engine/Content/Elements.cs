using System;
using System.Collections.Generic;

namespace Engine.Content;

/// <summary>
/// The XML elements of templates and scenes that create objects, and the attributes for the objects' placement. Any other
/// element is a component. Each subclass of <see cref="Placement"/> registers its element and attributes here.
/// </summary>
public static class Elements
{
    static readonly Dictionary<string, Func<Placement>> makers = new();
    static readonly List<(Type Placement, string Name, Action<Placement, string> Set)> attributes = new();

    static Elements()
    {
        Add("object", () => new Placement());
        AddAttribute<Placement>("position", (p, text) => p.LocalPosition = Vector(text));
        AddAttribute<Placement>("angles", (p, text) => p.LocalAngles = IsOne(text) ? new Vec3(0, Vector(text).Y, 0) : Vector(text));
        AddAttribute<Placement>("scale", (p, text) => p.LocalScale = Vector(text));
    }

    public static void Add(string name, Func<Placement> make) => makers[name] = make;

    /// <summary>Registers an attribute for a placement class and its subclasses. The last registration of a name wins.</summary>
    public static void AddAttribute<T>(string name, Action<T, string> set) where T : Placement
    {
        attributes.RemoveAll(a => a.Placement == typeof(T) && a.Name == name);
        attributes.Insert(0, (typeof(T), name, (placement, text) => set((T)placement, text)));
    }

    internal static Placement? Make(string element) => makers.TryGetValue(element, out var make) ? make() : null;

    internal static bool IsObject(string element) => makers.ContainsKey(element);

    internal static bool Set(Placement placement, string name, string text)
    {
        foreach (var attribute in attributes)
        {
            if (attribute.Name != name || !attribute.Placement.IsInstanceOfType(placement)) continue;
            attribute.Set(placement, text);
            return true;
        }
        return false;
    }

    /// <summary>Parses a vector; a single number stands for all three components.</summary>
    static Vec3 Vector(string text) =>
        IsOne(text) ? Vec3.One * Values.Numbers(text, 1)[0] : (Vec3)Values.Parse(typeof(Vec3), text)!;

    static bool IsOne(string text) => !text.Trim().Contains(' ');
}
