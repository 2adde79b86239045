using System;

namespace DravGame;

/// <summary>Timer that passes its callback a progress from 0 to 1, repeatedly until the hold time is over.</summary>
public sealed class LerpTimer : Timer
{
    readonly float changeTime;
    float curChangeTime;

    public LerpTimer(float triggerTime, float holdTime, float changeTime, EventHandlerPara update)
        : base(triggerTime, holdTime)
    {
        this.changeTime = changeTime;
        EventUpdatePara = update;
    }

    protected override void OnUpdate(float deltaTime)
    {
        // A full progress begins again at 0, except in the last update: the timer ends with a progress of 1.
        if (curHoldTime < holdTime && curChangeTime > changeTime) curChangeTime -= changeTime;
        ParaObject = changeTime > 0 ? Math.Clamp(curChangeTime / changeTime, 0, 1) : 1f;
        curChangeTime += deltaTime;
    }
}
