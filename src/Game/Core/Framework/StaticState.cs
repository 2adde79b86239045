using System;
using System.Collections.Generic;

namespace DravGame.Framework;

/// <summary>
/// Whoever keeps static state says here how to put it back to its start, so that a test never sees
/// what an earlier one left behind.
/// </summary>
public static class StaticState
{
    static readonly List<Action> resets = new();

    /// <summary>Call it from the static constructor: until that has run, there is nothing to reset.</summary>
    public static void OnReset(Action reset)
    {
        lock (resets) resets.Add(reset);
    }

    /// <summary>Latest first: what was built on others goes before them.</summary>
    public static void Reset()
    {
        lock (resets)
        {
            for (int i = resets.Count - 1; i >= 0; i--) resets[i]();
        }
    }
}
