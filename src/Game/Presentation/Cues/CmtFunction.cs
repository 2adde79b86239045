using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// The timeline of one cue: what it shows, moves and ends, and when. Times are seconds of frame time after the call, and
/// a step at 0 comes with the next frame. No step outlives its play.
/// </summary>
public sealed partial class CmtFunction
{
    /// <summary>What a step to come will need.</summary>
    sealed class StepValues
    {
        public SceneObject? Piece, Target;
        public Vec3 Place, Direction;
        public bool IsShown;
    }

    static readonly object destroy = Cinematic.eEventType.DESTROY;

    /// <summary>Shared by all cues: a step takes one and gives it back once it has come.</summary>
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

    /// <summary>The cue's own sound begins there instead of on its owner.</summary>
    public SceneObject? SoundTarget { get; set; }

    Character? Owner => cmt?.Info.Owner;
    Blackboard? Board => cmt?.Info.Blackboard;

    public void Init(Cinematic cue) => cmt = cue;

    public void OnUpdate(float _fDeltaTime) => timerMgr.OnUpdate(_fDeltaTime);

    /// <summary>Drops every step that has not come yet.</summary>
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
            else MDebug.LogError("m_kSetEnables == null");
        }
        setEnables.Clear();
    }

    public void Wait(float _fTriggerTime, Timer.EventHandler handler) => timerMgr.Wait(_fTriggerTime, handler);

    public void FireEvent(float _fTriggerTime, Cinematic.eEventType type) =>
        timerMgr.Wait(_fTriggerTime, type == Cinematic.eEventType.DESTROY ? destroy : type, triggerCmtEventEvent);

    public void SetEnable(float _fTriggerTime, SceneObject? target, bool _bFlag) =>
        timerMgr.Wait(_fTriggerTime, target, _bFlag ? setEnableEvent : setDisableEvent);

    /// <summary>Puts a piece somewhere in the world. Without a direction it keeps its own.</summary>
    public void Show(float _fTriggerTime, SceneObject? _kObject, Vec3 _kPos, Vec3 _kDir, float _fHoldTime = 0, float _fDeltaTime = -1)
    {
        if (_kObject.Live() is null)
        {
            MDebug.LogError("Show effect can't find " + cmt?.Name);
            return;
        }
        StepValues values = Rent(_kObject);
        (values.Place, values.Direction) = (_kPos, _kDir);
        timerMgr.Wait(_fTriggerTime, _fHoldTime, _fDeltaTime, values, showEvent);
    }

    /// <summary>Hangs a piece on something that moves.</summary>
    /// <param name="_bShow">Also on something hidden.</param>
    public void Attach(float _fTriggerTime, SceneObject? _kSource, SceneObject? _kTarget, Vec3 _kOffset = default, Vec3 _kRot = default,
        bool _bShow = false)
    {
        if (_kSource.Live() is null || _kTarget.Live() is null)
        {
            MDebug.LogError("Scale effect can't find " + cmt?.Name);
            return;
        }
        StepValues values = Rent(_kSource);
        (values.Target, values.Place, values.Direction, values.IsShown) = (_kTarget, _kOffset, _kRot, _bShow);
        timerMgr.Wait(_fTriggerTime, values, attachEvent);
    }

    /// <summary>Hands on how far the change has come, from 0 to 1, again and again while the hold lasts.</summary>
    public void Fade(float _fTriggerTime, float _fHoldTime, float _fChangeTime, Timer.EventHandlerPara handler) =>
        timerMgr.AddTimer(new LerpTimer(_fTriggerTime, _fHoldTime, _fChangeTime, handler));

    /// <summary>Hands on a value that goes from a to b and back.</summary>
    public void FadeLoop(float _fTriggerTime, float _fHoldTime, float _fChangeTime, float a, float b, Timer.EventHandlerPara handler) =>
        timerMgr.AddTimer(new LerpTimerLoop(_fTriggerTime, _fHoldTime, _fChangeTime, a, b, handler));

    public void LinearMove(float _fTriggerTime, float _fMoveTime, SceneObject _kObject, SceneObject? _kTarget, float _fAccl = 0,
        bool _bPointAt = true, bool _bFollow = false, bool _bLocal = false, Vec3 _kOffect = default) =>
        timerMgr.AddTimer(new LinearMoveTimer(
            _fTriggerTime, _fMoveTime, _fMoveTime, _kObject, _kTarget, _kOffect, _fAccl, _bPointAt, _bFollow, _bLocal));

    public void HermiteMove(float _fTriggerTime, float _fMoveTime, SceneObject _kObject, SceneObject? _kTarget, Vec3 _kOffect,
        float _fLen1, float _fAngle1, float _fLen2, float _fAngle2, bool _bHeading, bool _bLocal) =>
        timerMgr.AddTimer(new HermiteCurvetTimer(
            _fTriggerTime, _fMoveTime, _fMoveTime, _kObject, _kTarget, _kOffect, _fLen1, _fAngle1, _fLen2, _fAngle2, _bHeading, _bLocal));

    public void BezierMoveTimer(float _fTriggerTime, float _fMoveTime, SceneObject _kObject, SceneObject? _kTarget, float _fAccl,
        bool _bPointAt, bool _bFollow, bool _bLocal, Vec3 _kOffect) =>
        timerMgr.AddTimer(new BezierMoveTimer(
            _fTriggerTime, _fMoveTime, _fMoveTime, _kObject, _kTarget, _kOffect, _fAccl, _bPointAt, _bFollow, _bLocal));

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
        if (HasAll(values.Piece, values.Target))
        {
            SceneObject piece = values.Piece!;
            bool wasOff = !piece.Active;
            piece.Active = true;
            cmt?.Attach(piece.Placement, values.Target!.Placement, values.Place, values.Direction, values.IsShown);
            // Only now, or its first particles would come out where it was before.
            if (wasOff) PlayAll(piece);
        }
        Return(values);
    }

    /// <summary>Something may have gone since the step was planned.</summary>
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
