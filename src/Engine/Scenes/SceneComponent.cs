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

    /// <summary>Name of the component's object.</summary>
    public override string Name
    {
        get => Object is null ? GetType().Name : Object.Name;
        set => Object.Name = value;
    }

    /// <summary>Whether the component works. A disabled one gets no frame hooks and no events, is not drawn and not hit, but look-ups still find it.</summary>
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

    /// <summary>True while the component is enabled and its object is active in the scene.</summary>
    public bool IsOn { get; private set; }

    /// <summary>Called once, before all other hooks, when the object is active for the first time.</summary>
    public virtual void OnCreated() { }

    /// <summary>Called each time <see cref="IsOn"/> becomes true.</summary>
    public virtual void OnEnabled() { }

    /// <summary>Called once, before the component's first frame.</summary>
    public virtual void OnFirstFrame() { }

    public virtual void OnFrame() { }

    /// <summary>Called every frame, after all <see cref="OnFrame"/> hooks and all animations.</summary>
    public virtual void OnLateFrame() { }

    public virtual void OnDisabled() { }

    /// <summary>Called once when the component is destroyed, if <see cref="OnCreated"/> was called. All objects of the tree still exist then.</summary>
    public virtual void OnDestroyed() { }

    /// <summary>
    /// Starts a routine, which runs at once up to its first yield. It can yield null to wait for the next frame, a number to wait for
    /// that many seconds, a routine to wait for its end, <see cref="Routine.FrameEnd"/> to wait for the end of the frame, or any other
    /// <see cref="IWait"/> to wait until it is done.
    /// </summary>
    public Routine Run(IEnumerator steps)
    {
        var routine = new Routine(this, steps);
        if (Usable(nameof(Run))) Routines.Start(routine);
        else routine.Stop();
        return routine;
    }

    public void StopRoutines() => Routines.StopAll(this);

    /// <summary>
    /// Calls a method after some seconds and then, if <paramref name="every"/> is above 0, again after each such interval. The calls go on
    /// while the component is switched off.
    /// </summary>
    public DelayedCall Later(float seconds, Action call, float every = 0)
    {
        var later = new DelayedCall(this, seconds, call, every);
        if (Usable(nameof(Later))) DelayedCalls.Add(later);
        else later.Cancel();
        return later;
    }

    public override string ToString() => $"{Name} ({GetType().Name})";
}
