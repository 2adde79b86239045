using System;

namespace DravGame;

/// <summary>Hands its callback a value that goes from a to b, back to a, and so on until the hold time is over.</summary>
public sealed class LerpTimerLoop : Timer
{
    readonly float fChangeTime;
    float fCurChangeTime, fA, fB;

    public LerpTimerLoop(float _fTriggerTime, float _fHoldTime, float _fChangeTime, float _fA, float _fB, EventHandlerPara handler)
        : base(_fTriggerTime, _fHoldTime)
    {
        fChangeTime = _fChangeTime;
        (fA, fB) = (_fA, _fB);
        EventUpdatePara = handler;
    }

    protected override void OnUpdate(float _fDeltaTime)
    {
        // The last firing does not turn around: it ends where it was heading.
        if (m_bTricking && fCurChangeTime > fChangeTime)
        {
            fCurChangeTime -= fChangeTime;
            (fA, fB) = (fB, fA);
        }
        float share = fChangeTime > 0 ? Math.Clamp(fCurChangeTime / fChangeTime, 0, 1) : 1;
        fCurChangeTime += _fDeltaTime;
        ParaObject = fA + (fB - fA) * share;
    }
}
