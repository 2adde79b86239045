using System;

namespace DravGame;

/// <summary>Hands its callback a progress from 0 to 1, again and again until the hold time is over.</summary>
public sealed class LerpTimer : Timer
{
    readonly float fChangeTime;
    float fCurChangeTime;

    public LerpTimer(float _fTriggerTime, float _fHoldTime, float _fChangeTime, EventHandlerPara _kUpdate)
        : base(_fTriggerTime, _fHoldTime)
    {
        fChangeTime = _fChangeTime;
        EventUpdatePara = _kUpdate;
    }

    protected override void OnUpdate(float _fDeltaTime)
    {
        // The last firing does not start anew: it ends at 1.
        if (m_fCurHoldTime < m_fHoldTime && fCurChangeTime > fChangeTime) fCurChangeTime -= fChangeTime;
        ParaObject = fChangeTime > 0 ? Math.Clamp(fCurChangeTime / fChangeTime, 0, 1) : 1f;
        fCurChangeTime += _fDeltaTime;
    }
}
