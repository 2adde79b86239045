using System;
using System.Runtime.CompilerServices;
using Engine.Content;

namespace DravGame;

/// <summary>
/// Name of a cue class in the catalogue, as a template gives it. An unknown name is reported with its place in the template.
/// </summary>
public readonly record struct CueClass(string? Name)
{
#pragma warning disable CA2255 // Templates may be read before any code of the game runs.
    [ModuleInitializer]
#pragma warning restore CA2255
    internal static void Register() => Values.Register(static name =>
        CueCatalogue.Find(name) is null ? throw new FormatException($"no cue class is named {name}") : new CueClass(name));
}
