using System.Collections.Generic;
using System.Linq;
using Engine.Scenes;
using Engine.Scripting;

namespace Game.Tests;

/// <summary>Stands in for the script host and records all calls of scripts.</summary>
public sealed class ScriptCalls : IScriptHost
{
    public List<string> Names { get; } = new();

    /// <summary>All calls, each as "Module.Function(argument, argument)".</summary>
    public List<string> Lines { get; } = new();

    public object? LastArgument { get; private set; }

    /// <summary>Returns the last argument of each call of a function.</summary>
    public List<object?> ArgumentsOf(string name) => [.. calls.FindAll(call => call.Name == name).ConvertAll(call => call.Argument)];

    readonly List<(string Name, object? Argument)> calls = [];

    public object?[]? Call(string name, object?[] args, bool reportMiss = true)
    {
        Names.Add(name);
        Lines.Add($"{name}({string.Join(", ", args.Select(static a => a is SceneObject thing ? thing.Name : a is Placement at ? at.Name : a))})");
        LastArgument = args.Length > 0 ? args[^1] : null;
        calls.Add((name, LastArgument));
        return [];
    }

    public void Start() { }
    public object?[]? Run(string file) => null;
    public void Collect() { }
    public void Close() { }
}
