using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Schedules what one cue shows, moves and ends. Times are in seconds from the call; a step at 0 runs in the next frame. Steps that have not run when the cue
/// ends are dropped.
/// </summary>
public sealed partial class CmtFunction
{
    /// <summary>Values that a scheduled step of a cue will need when it runs.</summary>
    sealed class StepValues
    {
        public SceneObject? Piece, Target;
        public Vec3 Place, Direction;
        public bool IsShown;
    }

    static readonly object destroy = Cinematic.eEventType.DESTROY;

    /// <summary>Pool of the values for scheduled steps, shared by all cues. A step takes one and returns it after running.</summary>
    static readonly Stack<StepValues> spareValues = new();

    readonly TimerMgr timerMgr = new();
    readonly List<SceneObject> setEnables = [];
    readonly List<StepValues> arrayInRent = new(16);
    readonly Timer.EventHandlerPara setEnableEvent, setDisableEvent, triggerCmtEventEvent, attachEvent, showEvent;

    Cinematic? cmt;

    public CmtFunction()
    {
        setEnableEvent = piece => SetEnable(piece as SceneObject, true);
        setDisableEvent = piece => SetEnable(piece as SceneObject, false);
        triggerCmtEventEvent = type => TriggerCmtEvent((Cinematic.eEventType)type!);
        attachEvent = values => Attach((StepValues)values!);
        showEvent = values => Show((StepValues)values!);
    }

    /// <summary>Object on which the cue's sound begins; null for the owner.</summary>
    public SceneObject? SoundTarget { get; set; }

    Character? Owner => cmt?.Info.Owner;
    Blackboard? Board => cmt?.Info.Blackboard;

    public void Init(Cinematic cue) => cmt = cue;

    public void OnUpdate(float deltaTime) => timerMgr.OnUpdate(deltaTime);

    /// <summary>Drops all steps of the cue that have not run yet.</summary>
    public void Clear() => timerMgr.Clear();

    public void Release()
    {
        Clear();
        while (arrayInRent.Count > 0) Return(arrayInRent[^1]);
        StopSound();
        SoundTarget = null;
        foreach (SceneObject switchedOff in setEnables)
        {
            if (!switchedOff.IsDestroyed) switchedOff.Active = true;
            else MDebug.LogError($"Cue {cmt?.Name}: an object that it has switched off was destroyed");
        }
        setEnables.Clear();
    }

    public void Wait(float triggerTime, Timer.EventHandler handler) => timerMgr.Wait(triggerTime, handler);

    public void FireEvent(float triggerTime, Cinematic.eEventType type) =>
        timerMgr.Wait(triggerTime, type == Cinematic.eEventType.DESTROY ? destroy : type, triggerCmtEventEvent);

    public void SetEnable(float triggerTime, SceneObject? target, bool isEnabled) =>
        timerMgr.Wait(triggerTime, target, isEnabled ? setEnableEvent : setDisableEvent);

    /// <summary>Shows a piece of the cue at a position in the world. Without a direction the piece keeps its own.</summary>
    public void Show(float triggerTime, SceneObject? piece, Vec3 position, Vec3 direction, float holdTime = 0, float deltaTime = -1)
    {
        if (piece.Live() is null)
        {
            MDebug.LogError("Show effect can't find " + cmt?.Name);
            return;
        }
        StepValues values = Rent(piece);
        (values.Place, values.Direction) = (position, direction);
        timerMgr.Wait(triggerTime, holdTime, deltaTime, values, showEvent);
    }

    /// <summary>Attaches a piece of the cue to an object that moves.</summary>
    /// <param name="isShown">Whether the piece stays visible when the object is hidden.</param>
    public void Attach(float triggerTime, SceneObject? source, SceneObject? target, Vec3 offset = default, Vec3 rotation = default,
        bool isShown = false)
    {
        if (source.Live() is null || target.Live() is null)
        {
            MDebug.LogError("Scale effect can't find " + cmt?.Name);
            return;
        }
        StepValues values = Rent(source);
        (values.Target, values.Place, values.Direction, values.IsShown) = (target, offset, rotation, isShown);
        timerMgr.Wait(triggerTime, values, attachEvent);
    }

    /// <summary>Calls the handler in each frame of holdTime with a progress that rises from 0 to 1 within changeTime, again and again.</summary>
    public void Fade(float triggerTime, float holdTime, float changeTime, Timer.EventHandlerPara handler) =>
        timerMgr.AddTimer(new LerpTimer(triggerTime, holdTime, changeTime, handler));

    /// <summary>Calls the handler in each frame of holdTime with a value that goes from a to b within changeTime, then back, and so on.</summary>
    public void FadeLoop(float triggerTime, float holdTime, float changeTime, float a, float b, Timer.EventHandlerPara handler) =>
        timerMgr.AddTimer(new LerpTimerLoop(triggerTime, holdTime, changeTime, a, b, handler));

    public void LinearMove(float triggerTime, float moveTime, SceneObject piece, SceneObject? target, float acceleration = 0,
        bool isPointing = true, bool isFollowing = false, bool isLocal = false, Vec3 offset = default) =>
        timerMgr.AddTimer(new LinearMoveTimer(
            triggerTime, moveTime, moveTime, piece, target, offset, acceleration, isPointing, isFollowing, isLocal));

    public void HermiteMove(float triggerTime, float moveTime, SceneObject piece, SceneObject? target, Vec3 offset,
        float len1, float angle1, float len2, float angle2, bool isHeading, bool isLocal) =>
        timerMgr.AddTimer(new HermiteCurvetTimer(
            triggerTime, moveTime, moveTime, piece, target, offset, len1, angle1, len2, angle2, isHeading, isLocal));

    public void BezierMoveTimer(float triggerTime, float moveTime, SceneObject piece, SceneObject? target, float acceleration,
        bool isPointing, bool isFollowing, bool isLocal, Vec3 offset) =>
        timerMgr.AddTimer(new BezierMoveTimer(
            triggerTime, moveTime, moveTime, piece, target, offset, acceleration, isPointing, isFollowing, isLocal));

    void TriggerCmtEvent(Cinematic.eEventType type)
    {
        if (cmt is { } cue) cue.FireEvent(type);
        else MDebug.LogError("m_kCmt == null");
    }

    void Show(StepValues values)
    {
        if (HasAll(values.Piece)) Show(values.Piece, values.Place, values.Direction);
        Return(values);
    }

    void Attach(StepValues values)
    {
        if (HasAll(values.Piece, values.Target) && !IsIdle(values.Target!))
        {
            SceneObject piece = values.Piece!;
            bool wasOff = !piece.Active;
            cmt?.Attach(piece.Placement, values.Target!.Placement, values.Place, values.Direction, values.IsShown);
            if (wasOff) PlayAll(piece);
        }
        Return(values);
    }

    /// <summary>
    /// Returns whether the target's model has gone back to its pool since the step was planned. The pool may destroy the model.
    /// </summary>
    static bool IsIdle(SceneObject target) => target.Above<PoolCtrl>() is { Object.Active: false };

    /// <summary>Returns whether all objects still exist. Some may have been destroyed since the cue's step was planned.</summary>
    bool HasAll(params ReadOnlySpan<SceneObject?> things)
    {
        foreach (SceneObject? thing in things)
        {
            if (thing.Live() is not null) continue;
            MDebug.LogError("param type mismatch " + cmt?.Name);
            return false;
        }
        return true;
    }

    StepValues Rent(SceneObject? piece)
    {
        StepValues values = spareValues.Count > 0 ? spareValues.Pop() : new StepValues();
        values.Piece = piece;
        arrayInRent.Add(values);
        return values;
    }

    void Return(StepValues values)
    {
        if (!arrayInRent.Remove(values)) return;
        values.Piece = values.Target = null;
        spareValues.Push(values);
    }
}
