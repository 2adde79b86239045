using System;

namespace Engine.Scenes;

/// <summary>
/// While one is held, new objects are templates: never in the scene, without hooks, there to be copied.
/// <code>using (Dormancy.Hold()) return new SceneObject("Crate");</code>
/// </summary>
public sealed class Dormancy : IDisposable
{
    static int held;

    Dormancy() { }

    internal static bool Holds => held > 0;

    public static Dormancy Hold()
    {
        held++;
        return new Dormancy();
    }

    public void Dispose() => held--;

    internal static void Reset() => held = 0;

    /// <summary>Lets the copies come to life that are made while a template is being read.</summary>
    internal static int Suspend()
    {
        int before = held;
        held = 0;
        return before;
    }

    internal static void Resume(int before) => held = before;
}
