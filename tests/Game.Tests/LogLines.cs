using System;
using System.Collections.Generic;
using Engine.Basics;

namespace Game.Tests;

/// <summary>Keeps what the game logs while it lives.</summary>
public sealed class LogLines : List<string>, IDisposable
{
    public LogLines() => Log.Written += Keep;
    public void Dispose() => Log.Written -= Keep;
    void Keep(string text, string stack, LogKind kind) => Add(text);
}
