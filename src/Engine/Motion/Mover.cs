using System;
using System.Collections.Generic;

namespace Engine.Motion;

/// <summary>
/// Whether an animation poses its object: it does so only with <see cref="Always"/>. The game selects another value for objects that need not move, such
/// as distant ones.
/// </summary>
public enum Culling { Always, WhenSeen, Completely }

/// <summary>Base class of components that move their object between the frame hooks and the late hooks.</summary>
public abstract class Mover : SceneComponent
{
    static readonly List<Mover> running = new();
    bool isListed;

    /// <summary>Whether the animation poses its object. With any value but <see cref="Culling.Always"/>, only its time and its events go on.</summary>
    public Culling Culling { get; set; }

    public sealed override void OnEnabled()
    {
        if (!isListed) running.Add(this);
        isListed = true;
        Begin();
    }

    private protected abstract void Begin();

    private protected abstract void Step(float seconds);

    internal static void ForgetAll() => running.Clear();

    internal static void StepAll()
    {
        for (int i = 0; i < running.Count; i++)
        {
            var mover = running[i];
            if (!mover.IsOn) continue;
            try { mover.Step(Clock.FrameTime); }
            catch (Exception failure) { Log.Exception(failure, mover); }
        }
        running.RemoveAll(static m =>
        {
            m.isListed = m.IsOn;
            return !m.IsOn;
        });
    }
}
