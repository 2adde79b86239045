using System;
using System.Collections.Generic;
using Engine.Basics;

namespace Game.Tests;

/// <summary>The log lines written while it lives.</summary>
public sealed class Lines : List<string>, IDisposable
{
    public Lines() => Log.Written += Take;

    public void Dispose() => Log.Written -= Take;

    void Take(string text, string stack, LogKind kind) => Add($"{kind}: {text}");
}
