using System;
using System.Collections.Generic;
using Engine.Basics;

namespace Game.Tests;

/// <summary>Collects the lines that the game logs, until it is disposed.</summary>
public sealed class LogLines : List<string>, IDisposable
{
    public LogLines() => Log.Written += Keep;
    public void Dispose() => Log.Written -= Keep;
    void Keep(string text, string stack, LogKind kind) => Add(text);
}
