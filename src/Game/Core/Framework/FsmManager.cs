using System.Collections.Generic;
using System.IO;
using System.Runtime.CompilerServices;

namespace DravGame;

/// <summary>
/// The machine of one skill or buff: events lead from state to state. Callbacks may send further
/// events, so both states are set before the enter callback runs.
/// </summary>
public sealed class FsmManager
{
    readonly Dictionary<FsmEvent, List<FsmTrans>> hEventTransMap = new();
    readonly string? logsName;
    FsmState? globalState, currentState, previousState;

    /// <summary>The state whose exit callback runs.</summary>
    FsmState? leaving;

    public FsmManager(FsmState? _kState, bool _bLog,
        [CallerFilePath] string file = "", [CallerMemberName] string method = "", [CallerLineNumber] int line = 0)
    {
        if (_bLog) logsName = $"{Path.GetFileNameWithoutExtension(file)}->Fun:{method} File:{Path.GetFileName(file)} Num:{line}";
        SetCurrentState(_kState);
    }

    /// <summary>Runs beside the current state, before it.</summary>
    public void SetGlobleState(FsmState? _kState) => globalState = _kState;
    public FsmState? GetGlobleState() => globalState;
    public FsmState? GetCurrentState() => currentState;
    public FsmState? GetPreviousState() => previousState;
    public bool IsStateActive(FsmState _kState) => currentState == _kState;

    public void AddTrans(FsmEvent _kEvent, FsmTrans _kTrans)
    {
        if (!hEventTransMap.TryGetValue(_kEvent, out var transitions))
            hEventTransMap[_kEvent] = transitions = new List<FsmTrans>();
        transitions.Add(_kTrans);
    }

    /// <summary>
    /// False when nothing leads on from the current state. An event sent by that state's own exit callback wins over the
    /// event that made it exit, and does not run the callback once more.
    /// </summary>
    public bool OnEvent(FsmEvent _kEvent)
    {
        if (TransitionFor(_kEvent) is not { } transition) return false;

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

    /// <summary>Leaves nothing to go back to.</summary>
    public void SetCurrentState(FsmState? _kState)
    {
        if (_kState is null)
        {
            MDebug.LogError("SetCurrentState _kState == null");
            return;
        }
        currentState?.OnExit();
        currentState = _kState;
        currentState.OnEnter();
        LogEnter();
        previousState = _kState;
    }

    public void OnGoBack()
    {
        if (currentState == previousState) return;
        currentState?.OnExit();
        (currentState, previousState) = (previousState, currentState);
        currentState?.OnEnter();
        if (logsName is not null) MDebug.Log($"OnEnter : {logsName}{currentState?.StateName}[{Clock.GameTime}]");
    }

    public void OnExecute(VFixedPoint Dt)
    {
        globalState?.OnExecute(Dt);
        currentState?.OnExecute(Dt);
    }

    /// <summary>The one added first wins.</summary>
    FsmTrans? TransitionFor(FsmEvent e)
    {
        if (!hEventTransMap.TryGetValue(e, out var transitions)) return null;
        for (int i = 0; i < transitions.Count; i++)
        {
            if (transitions[i].ThisState == currentState) return transitions[i];
        }
        return null;
    }

    void LogEnter()
    {
        if (logsName is not null) MDebug.Log($"OnEnter : {currentState?.StateName}   {logsName}[{Clock.GameTime}]");
    }
}

public class FsmState(string _sStateName)
{
    public delegate void FsmEnter();
    public delegate void FsmExit();
    public delegate void FsmExecute(VFixedPoint Dt);

    public FsmEnter? Enter;
    public FsmExit? Exit;
    public FsmExecute? Execute;

    public string StateName { get; } = _sStateName;

    public virtual void OnEnter() => Enter?.Invoke();
    public virtual void OnExit() => Exit?.Invoke();
    public virtual void OnExecute(VFixedPoint Dt) => Execute?.Invoke(Dt);
}

/// <summary>A kind of event; its owner keeps one object for each.</summary>
public sealed class FsmEvent;

public class FsmTrans(FsmState _kThisState, FsmState _kNextState, FsmTrans.FsmOperation? _kOperation = null)
{
    public delegate void FsmOperation();

    public FsmState ThisState = _kThisState;
    public FsmState NextState = _kNextState;
    public FsmOperation? Operation = _kOperation;

    public virtual void OnOperation() => Operation?.Invoke();
}
