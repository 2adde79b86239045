using System.Collections.Generic;
using System.IO;
using System.Runtime.CompilerServices;

namespace DravGame;

/// <summary>
/// State machine of a skill or buff; events lead from state to state. Callbacks may send further events, so both the current and
/// the previous state are set before the enter callback runs.
/// </summary>
public sealed class FsmManager
{
    readonly Dictionary<FsmEvent, List<FsmTrans>> transitions = new();
    readonly string? logsName;
    FsmState? globalState, currentState, previousState;

    /// <summary>The state whose exit callback is running; else null.</summary>
    FsmState? leaving;

    public FsmManager(FsmState? state, bool isLogged,
        [CallerFilePath] string file = "", [CallerMemberName] string method = "", [CallerLineNumber] int line = 0)
    {
        if (isLogged) logsName = $"{Path.GetFileNameWithoutExtension(file)}->Fun:{method} File:{Path.GetFileName(file)} Num:{line}";
        SetCurrentState(state);
    }

    /// <summary>Sets a state that is executed on every update, before the current one.</summary>
    public void SetGlobleState(FsmState? state) => globalState = state;
    public FsmState? GetGlobleState() => globalState;
    public FsmState? GetCurrentState() => currentState;
    public FsmState? GetPreviousState() => previousState;
    public bool IsStateActive(FsmState state) => currentState == state;

    public void AddTrans(FsmEvent fsmEvent, FsmTrans transition)
    {
        if (!transitions.TryGetValue(fsmEvent, out var ways)) transitions[fsmEvent] = ways = [];
        ways.Add(transition);
    }

    /// <summary>
    /// Makes the transition for an event. Returns false when the current state has none. When the exit callback of the current state
    /// sends another event, that event wins, and the callback does not run again.
    /// </summary>
    public bool OnEvent(FsmEvent fsmEvent)
    {
        if (TransitionFor(fsmEvent) is not { } transition) return false;

        if (leaving is null || leaving != currentState)
        {
            FsmState? left = leaving = currentState;
            left?.OnExit();
            leaving = null;
            if (currentState != left) return true;
        }
        transition.OnOperation();
        previousState = currentState;
        currentState = transition.NextState;
        currentState.OnEnter();
        LogEnter();
        return true;
    }

    /// <summary>Changes the state without an event, and forgets the previous state, so that <see cref="OnGoBack"/> does nothing afterwards.</summary>
    public void SetCurrentState(FsmState? state)
    {
        if (state is null)
        {
            MDebug.LogError("SetCurrentState _kState == null");
            return;
        }
        currentState?.OnExit();
        currentState = state;
        currentState.OnEnter();
        LogEnter();
        previousState = state;
    }

    public void OnGoBack()
    {
        if (currentState == previousState) return;
        currentState?.OnExit();
        (currentState, previousState) = (previousState, currentState);
        currentState?.OnEnter();
        if (logsName is not null) MDebug.Log($"OnEnter : {logsName}{currentState?.StateName}[{Clock.GameTime}]");
    }

    public void OnExecute(VFixedPoint dt)
    {
        globalState?.OnExecute(dt);
        currentState?.OnExecute(dt);
    }

    /// <summary>Returns the transition from the current state, or null. When there are several, the first added wins.</summary>
    FsmTrans? TransitionFor(FsmEvent fsmEvent)
    {
        if (!transitions.TryGetValue(fsmEvent, out var ways)) return null;
        for (int i = 0; i < ways.Count; i++)
        {
            if (ways[i].ThisState == currentState) return ways[i];
        }
        return null;
    }

    void LogEnter()
    {
        if (logsName is not null) MDebug.Log($"OnEnter : {currentState?.StateName}   {logsName}[{Clock.GameTime}]");
    }
}

public class FsmState(string name)
{
    public delegate void FsmEnter();
    public delegate void FsmExit();
    public delegate void FsmExecute(VFixedPoint dt);

    public FsmEnter? Enter;
    public FsmExit? Exit;
    public FsmExecute? Execute;

    public string StateName { get; } = name;

    public virtual void OnEnter() => Enter?.Invoke();
    public virtual void OnExit() => Exit?.Invoke();
    public virtual void OnExecute(VFixedPoint dt) => Execute?.Invoke(dt);
}

/// <summary>A kind of event for <see cref="FsmManager"/>; events are told apart by object, so keep one for each kind.</summary>
public sealed class FsmEvent;

public class FsmTrans(FsmState thisState, FsmState nextState, FsmTrans.FsmOperation? operation = null)
{
    public delegate void FsmOperation();

    public FsmState ThisState = thisState;
    public FsmState NextState = nextState;
    public FsmOperation? Operation = operation;

    public virtual void OnOperation() => Operation?.Invoke();
}
