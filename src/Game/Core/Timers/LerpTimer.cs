using System;

namespace DravGame;

/// <summary>Hands its callback a progress from 0 to 1, again and again until the hold time is over.</summary>
public sealed class LerpTimer : Timer
{
    readonly float m_fChangeTime;
    float m_fCurChangeTime;

    public LerpTimer(float _fTriggerTime, float _fHoldTime, float _fChangeTime, EventHandlerPara _kUpdate)
        : base(_fTriggerTime, _fHoldTime)
    {
        m_fChangeTime = _fChangeTime;
        EventUpdatePara = _kUpdate;
    }

    protected override void OnUpdate(float _fDeltaTime)
    {
        // The last firing does not start anew: it ends at 1.
        if (m_fCurHoldTime < m_fHoldTime && m_fCurChangeTime > m_fChangeTime) m_fCurChangeTime -= m_fChangeTime;
        ParaObject = m_fChangeTime > 0 ? Math.Clamp(m_fCurChangeTime / m_fChangeTime, 0, 1) : 1f;
        m_fCurChangeTime += _fDeltaTime;
    }
}
