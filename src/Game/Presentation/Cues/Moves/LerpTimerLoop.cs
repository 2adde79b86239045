using System;

namespace DravGame;

/// <summary>Hands its callback a value that goes from a to b, back to a, and so on until the hold time is over.</summary>
public sealed class LerpTimerLoop : Timer
{
    readonly float changeTime;
    float curChangeTime, fA, fB;

    public LerpTimerLoop(float _fTriggerTime, float _fHoldTime, float _fChangeTime, float _fA, float _fB, EventHandlerPara handler)
        : base(_fTriggerTime, _fHoldTime)
    {
        changeTime = _fChangeTime;
        (fA, fB) = (_fA, _fB);
        EventUpdatePara = handler;
    }

    protected override void OnUpdate(float _fDeltaTime)
    {
        // The last firing does not turn around: it ends where it was heading.
        if (m_bTricking && curChangeTime > changeTime)
        {
            curChangeTime -= changeTime;
            (fA, fB) = (fB, fA);
        }
        float share = changeTime > 0 ? Math.Clamp(curChangeTime / changeTime, 0, 1) : 1;
        curChangeTime += _fDeltaTime;
        ParaObject = fA + (fB - fA) * share;
    }
}
