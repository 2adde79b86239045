using System;

namespace Engine.Scenes;

public abstract partial class SceneComponent
{
    bool isCreated;
    ComponentHooks? hooks;

    internal ComponentHooks Hooks => hooks ??= ComponentHooks.Of(GetType());

    /// <summary>Number of the component's first activation. Frame hooks run in this order; switching off does not change it.</summary>
    internal long FrameNumber;

    internal bool WaitsForFirstFrame;
    internal int RoutineCount;

    internal enum Hook { Created, Enabled, FirstFrame, Frame, LateFrame, Disabled, Destroyed }

    /// <summary>Called when the destruction of this object or of one above it was requested: colliders then ignore rays at once.</summary>
    internal virtual void OnTreeEnding() { }

    /// <summary>Called when <see cref="SceneComponent.IsOn"/> has changed, before the public hooks, which derived classes may seal or replace.</summary>
    internal virtual void OnSwitched() { }

    /// <summary>Called when the object's layer, or the placement of the object or of one above it, has changed.</summary>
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

    /// <summary>Calls a hook. If it throws, the error is logged and all other hooks still run.</summary>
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
