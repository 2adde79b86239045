using System;
using System.Collections.Generic;

namespace DravGame.Framework;

/// <summary>
/// Resets static state between tests. Every class with static state registers a callback that restores its initial values.
/// </summary>
public static class StaticState
{
    static readonly List<Action> resets = new();

    /// <summary>Registers a reset callback. Call this from the static constructor: before that has run, there is nothing to reset.</summary>
    public static void OnReset(Action reset)
    {
        lock (resets) resets.Add(reset);
    }

    /// <summary>Runs all reset callbacks, the latest first, since later classes may depend on earlier ones.</summary>
    public static void Reset()
    {
        lock (resets)
        {
            for (int i = resets.Count - 1; i >= 0; i--) resets[i]();
        }
    }
}
