using System;
using System.Collections;

namespace Engine.Scenes;

/// <summary>
/// A piece of behaviour or looks on a scene object. Its life in hooks, of which the loop calls only those that
/// a class overrides:
/// <code>
/// OnCreated, OnEnabled       at once, when its object is first active: in the line that made or woke it
/// OnFirstFrame               before its first frame
/// OnFrame, OnLateFrame       every frame while it is on
/// OnDisabled, OnEnabled      each time that it or its object is switched off and on again, as in a pool
/// OnDisabled, OnDestroyed    at the end
/// </code>
/// </summary>
public abstract partial class SceneComponent : Destroyable
{
    bool isEnabled = true;

    public SceneObject Object { get; internal set; } = null!;
    public Placement Placement => Object.Placement;

    /// <summary>Its object's name.</summary>
    public override string Name
    {
        get => Object is null ? GetType().Name : Object.Name;
        set => Object.Name = value;
    }

    /// <summary>A disabled component gets no frame hooks and no events, is not drawn and not hit, but is found.</summary>
    public bool IsEnabled
    {
        get => isEnabled;
        set
        {
            if (isEnabled == value) return;
            isEnabled = value;
            if (IsDestroyed || !isCreated) return;
            if (value && Object.ActiveInScene) SwitchOn();
            else if (!value) SwitchOff();
        }
    }

    /// <summary>Enabled, and its object is active in the scene.</summary>
    public bool IsOn { get; private set; }

    /// <summary>Once, before everything else, as soon as the object is first active.</summary>
    public virtual void OnCreated() { }

    /// <summary>Each time it starts to be on.</summary>
    public virtual void OnEnabled() { }

    /// <summary>Once, before its first frame.</summary>
    public virtual void OnFirstFrame() { }

    public virtual void OnFrame() { }

    /// <summary>After all <see cref="OnFrame"/> hooks and all motion of the frame.</summary>
    public virtual void OnLateFrame() { }

    public virtual void OnDisabled() { }

    /// <summary>Once, if it was ever created; the tree around it is still whole.</summary>
    public virtual void OnDestroyed() { }

    /// <summary>
    /// Runs the steps at once up to their first yield. Null waits for the next frame, a number for that
    /// many seconds, a routine for its end, <see cref="Routine.FrameEnd"/> for the end of the frame,
    /// anything with <see cref="IWait.Done"/> until it is done.
    /// </summary>
    public Routine Run(IEnumerator steps)
    {
        var routine = new Routine(this, steps);
        if (Usable(nameof(Run))) Routines.Start(routine);
        else routine.Stop();
        return routine;
    }

    public void StopRoutines() => Routines.StopAll(this);

    /// <summary>Outlasts switching off. A repeated call keeps its schedule.</summary>
    public DelayedCall Later(float seconds, Action call, float every = 0)
    {
        var later = new DelayedCall(this, seconds, call, every);
        if (Usable(nameof(Later))) DelayedCalls.Add(later);
        else later.Cancel();
        return later;
    }

    public override string ToString() => $"{Name} ({GetType().Name})";
}
