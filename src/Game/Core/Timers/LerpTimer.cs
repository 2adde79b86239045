using System;

namespace DravGame;

/// <summary>Hands its callback a progress from 0 to 1, again and again until the hold time is over.</summary>
public sealed class LerpTimer : Timer
{
    readonly float changeTime;
    float curChangeTime;

    public LerpTimer(float _fTriggerTime, float _fHoldTime, float _fChangeTime, EventHandlerPara _kUpdate)
        : base(_fTriggerTime, _fHoldTime)
    {
        changeTime = _fChangeTime;
        EventUpdatePara = _kUpdate;
    }

    protected override void OnUpdate(float _fDeltaTime)
    {
        // The last firing does not start anew: it ends at 1.
        if (m_fCurHoldTime < m_fHoldTime && curChangeTime > changeTime) curChangeTime -= changeTime;
        ParaObject = changeTime > 0 ? Math.Clamp(curChangeTime / changeTime, 0, 1) : 1f;
        curChangeTime += _fDeltaTime;
    }
}
