using System;

namespace DravGame;

/// <summary>Hands its callback a value that goes from a to b, back to a, and so on until the hold time is over.</summary>
public sealed class LerpTimerLoop : Timer
{
    readonly float m_fChangeTime;
    float m_fCurChangeTime, m_fA, m_fB;

    public LerpTimerLoop(float _fTriggerTime, float _fHoldTime, float _fChangeTime, float _fA, float _fB, EventHandlerPara handler)
        : base(_fTriggerTime, _fHoldTime)
    {
        m_fChangeTime = _fChangeTime;
        (m_fA, m_fB) = (_fA, _fB);
        EventUpdatePara = handler;
    }

    protected override void OnUpdate(float _fDeltaTime)
    {
        // The last firing does not turn around: it ends where it was heading.
        if (m_bTricking && m_fCurChangeTime > m_fChangeTime)
        {
            m_fCurChangeTime -= m_fChangeTime;
            (m_fA, m_fB) = (m_fB, m_fA);
        }
        float share = m_fChangeTime > 0 ? Math.Clamp(m_fCurChangeTime / m_fChangeTime, 0, 1) : 1;
        m_fCurChangeTime += _fDeltaTime;
        ParaObject = m_fA + (m_fB - m_fA) * share;
    }
}
