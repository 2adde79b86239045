using System;

namespace Engine.Scenes;

public abstract partial class SceneComponent
{
    bool isCreated;
    ComponentHooks? hooks;

    internal ComponentHooks Hooks => hooks ??= ComponentHooks.Of(GetType());

    /// <summary>Counts first activations: the place in the order of frame hooks, kept while switched off.</summary>
    internal long FrameNumber;

    internal bool WaitsForFirstFrame;
    internal int RoutineCount;

    internal enum Hook { Created, Enabled, FirstFrame, Frame, LateFrame, Disabled, Destroyed }

    /// <summary>This object or one above it was asked to end: colliders leave the rays at once.</summary>
    internal virtual void OnTreeEnding() { }

    /// <summary>Follows <see cref="SceneComponent.IsOn"/>, whatever a derived class makes of its hooks.</summary>
    internal virtual void OnSwitched() { }

    /// <summary>The placement of this object or of one above it has changed, or the object's layer.</summary>
    internal virtual void OnMoved() { }

    internal void Wake()
    {
        if (!isCreated)
        {
            isCreated = true;
            FrameHooks.Join(this);
            Guard(Hook.Created);
        }
        if (isEnabled && !IsDestroyed && Object.ActiveInScene) SwitchOn();
    }

    internal void Rest()
    {
        SwitchOff();
        Routines.StopAll(this);
    }

    internal void Leave()
    {
        if (isCreated) Guard(Hook.Destroyed);
        isCreated = false;
        Routines.StopAll(this);
    }

    internal void MarkDestroyed() => IsDestroyed = true;

    private protected override void OnEnding() => OnTreeEnding();

    private protected override void End()
    {
        SwitchOff();
        Leave();
        MarkDestroyed();
        Object.Detach(this);
    }

    void SwitchOn()
    {
        if (IsOn) return;
        IsOn = true;
        OnSwitched();
        Guard(Hook.Enabled);
    }

    void SwitchOff()
    {
        if (!IsOn) return;
        IsOn = false;
        OnSwitched();
        Guard(Hook.Disabled);
    }

    /// <summary>A failing hook ends only itself.</summary>
    internal void Guard(Hook hook)
    {
        try
        {
            switch (hook)
            {
                case Hook.Created: OnCreated(); break;
                case Hook.Enabled: OnEnabled(); break;
                case Hook.FirstFrame: OnFirstFrame(); break;
                case Hook.Frame: OnFrame(); break;
                case Hook.LateFrame: OnLateFrame(); break;
                case Hook.Disabled: OnDisabled(); break;
                case Hook.Destroyed: OnDestroyed(); break;
            }
        }
        catch (Exception failure)
        {
            Log.Exception(failure, this);
        }
    }
}
