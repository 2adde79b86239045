using System;

namespace Engine.Scenes;

/// <summary>
/// While an instance is held, new objects are templates: outside the scene, without hooks, only there to be copied.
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

    /// <summary>Lets new objects enter the scene until <see cref="Resume"/>, so that copies made while a template is being read become active.</summary>
    internal static int Suspend()
    {
        int before = held;
        held = 0;
        return before;
    }

    internal static void Resume(int before) => held = before;
}
