using System;

namespace DravGame;

/// <summary>
/// Waits, then fires on every update or at an interval until its hold time is over, in seconds of the
/// frame time that its owner hands in. The time counted before an update decides whether it fires in it.
/// </summary>
public class Timer
{
    public delegate void EventHandler();
    public delegate void EventHandlerPara(object? _kPara);

    protected bool m_bTricking, m_bInit, m_bEnd;
    protected float m_fTriggerTime, m_fCurTriggerTime;
    protected float m_fHoldTime, m_fCurHoldTime;
    protected float m_fIntervalTime, m_fCurIntervalTime;

    public EventHandler? EventEnd, EventUpdate;
    public EventHandlerPara? EventUpdatePara;
    public object? ParaObject;

    /// <param name="_fHoldTime">0 fires once, a negative one never ends.</param>
    /// <param name="_fIntervalTime">0 or less fires on every update.</param>
    public Timer(float _fTriggerTime, float _fHoldTime, float _fIntervalTime = -1) =>
        Restart(_fTriggerTime, _fHoldTime, _fIntervalTime);

    public void Restart(float _fTriggerTime, float _fHoldTime, float _fIntervalTime)
    {
        m_fTriggerTime = _fTriggerTime;
        m_fHoldTime = _fHoldTime;
        m_fIntervalTime = m_fCurIntervalTime = _fIntervalTime;
        m_fCurTriggerTime = m_fCurHoldTime = 0;
        m_bTricking = true;
        m_bInit = m_bEnd = false;
    }

    /// <summary>One of its callbacks is running, so it cannot start another life yet.</summary>
    internal bool IsFiring { get; private set; }

    public bool IsFinish() => !m_bTricking;

    /// <summary>Ends it without a notice, unless one of its own callbacks asks.</summary>
    public void Stop() => m_bTricking = false;

    public void Clear()
    {
        m_bTricking = false;
        EventEnd = EventUpdate = null;
        EventUpdatePara = null;
        ParaObject = null;
    }

    public float GetTriggerTime() => m_fTriggerTime;
    public float GetTriggerReleaseTime() => m_fTriggerTime - m_fCurTriggerTime;
    public float GetHoldReleaseTime() => m_fHoldTime - m_fCurHoldTime;

    public void ResetTriggerTime(float _fSecond)
    {
        m_fTriggerTime = _fSecond;
        m_fCurTriggerTime = 0;
    }

    public void ResetHoldTime(float _fSecond)
    {
        m_fHoldTime = _fSecond;
        m_fCurHoldTime = 0;
    }

    public void Update(float _fDeltaTime)
    {
        if (!m_bTricking) return;
        if (m_fCurTriggerTime >= m_fTriggerTime)
        {
            CountHold(_fDeltaTime);
            if (m_fIntervalTime <= 0) Do(_fDeltaTime);
            else if (!FireIntervals(_fDeltaTime)) return;
        }
        m_fCurTriggerTime += _fDeltaTime;
    }

    protected virtual void OnInit() { }
    protected virtual void OnEnd() { }
    protected virtual void OnUpdate(float _fDeltaTime) { }

    void CountHold(float delta)
    {
        if (m_fHoldTime < 0) return;
        if (m_fCurHoldTime >= m_fHoldTime)
        {
            m_bTricking = false;
            m_fCurIntervalTime -= m_fCurHoldTime - m_fHoldTime;
        }
        m_fCurHoldTime += delta;
    }

    /// <summary>False when a firing was the last one.</summary>
    bool FireIntervals(float delta)
    {
        while (m_fCurIntervalTime >= m_fIntervalTime)
        {
            m_fCurIntervalTime -= m_fIntervalTime;
            Do(m_fIntervalTime);
            if (!m_bTricking) return false;
        }
        m_fCurIntervalTime += delta;
        return true;
    }

    void Do(float step)
    {
        IsFiring = true;
        if (!m_bInit)
        {
            OnInit();
            m_bInit = true;
        }
        OnUpdate(step);
        try { EventUpdate?.Invoke(); }
        catch (Exception failure) { MDebug.LogError("EventUpdate error:" + failure.Message); }
        try { EventUpdatePara?.Invoke(ParaObject); }
        catch (Exception failure) { MDebug.LogError("EventUpdatePara error:" + failure.Message); }

        if (!m_bTricking && !m_bEnd)
        {
            m_bEnd = true;
            OnEnd();
            EventEnd?.Invoke();
        }
        IsFiring = false;
    }
}
