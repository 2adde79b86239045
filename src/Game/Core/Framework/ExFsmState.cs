using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// A state of a hierarchical state machine; one of its child states at a time is current. A child becomes current only after its
/// own entry is complete, so a child that requests a sibling while being entered still ends up as the current one.
/// </summary>
public class ExFsmState
{
    public delegate void DelegateExtraOperation();

    readonly Dictionary<int, ExFsmState> childStateMap = new();
    ExFsmState? parentState, defaultChildState, curChildState;

    public DelegateExtraOperation? EnterStateOp, LeaveStateOp;

    /// <summary>Id of the state within its parent; -1 for a state without a parent.</summary>
    public int StateID { get; private set; } = -1;

    /// <summary>Returns the id of the current child state, or -1 when none is current.</summary>
    public int CurrentChildStateID() => curChildState?.StateID ?? -1;

    public void Update()
    {
        for (ExFsmState? state = this; state is not null; state = state.curChildState) state.OnUpdate();
    }

    public virtual void EnterState(object? param)
    {
        OnEnterState(param);
        EnterStateOp?.Invoke();
        SwitchChildState(defaultChildState, null);
    }

    /// <summary>Leaves this state and its current children, the innermost first.</summary>
    public virtual void LeaveState()
    {
        curChildState?.LeaveState();
        curChildState = null;
        OnLeaveState();
        LeaveStateOp?.Invoke();
    }

    protected virtual void OnEnterState(object? param) { }
    protected virtual void OnLeaveState() { }
    protected virtual void OnUpdate() { }

    public void AddChildState(int stateID, ExFsmState? child)
    {
        if (child is null) return;
        child.StateID = stateID;
        child.parentState = this;
        childStateMap[stateID] = child;
    }

    /// <summary>Adds the child state that is entered together with this state.</summary>
    public void AddAsDefaultChildState(int stateID, ExFsmState? child)
    {
        if (child is null) return;
        AddChildState(stateID, child);
        defaultChildState = child;
    }

    /// <summary>Removes a child state. If it is current, its leave callbacks do not run.</summary>
    public void RemoveChildState(int stateID)
    {
        if (childStateMap.Remove(stateID, out var child)) child.parentState = null;
        if (curChildState?.StateID == stateID) curChildState = null;
    }

    public void SwitchChildState(ExFsmState? newChildState, object? enterStateParam)
    {
        if (newChildState is null) return;
        curChildState?.LeaveState();
        newChildState.EnterState(enterStateParam);
        curChildState = newChildState;
    }

    public void SwitchChildState(int stateID, object? param = null) =>
        SwitchChildState(childStateMap.GetValueOrDefault(stateID), param);

    public void GotoBrotherState(int stateID, object? enterStateParam = null) =>
        parentState?.SwitchChildState(stateID, enterStateParam);
}
