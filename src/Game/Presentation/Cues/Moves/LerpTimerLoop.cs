using System;

namespace DravGame;

/// <summary>Hands its callback a value that goes from a to b, back to a, and so on until the hold time is over.</summary>
public sealed class LerpTimerLoop : Timer
{
    readonly float changeTime;
    float curChangeTime, a, b;

    public LerpTimerLoop(float triggerTime, float holdTime, float changeTime, float a, float b, EventHandlerPara handler)
        : base(triggerTime, holdTime)
    {
        this.changeTime = changeTime;
        (this.a, this.b) = (a, b);
        EventUpdatePara = handler;
    }

    protected override void OnUpdate(float deltaTime)
    {
        // The value does not turn around in the last update, so that it ends where it was heading.
        if (isRunning && curChangeTime > changeTime)
        {
            curChangeTime -= changeTime;
            (a, b) = (b, a);
        }
        float share = changeTime > 0 ? Math.Clamp(curChangeTime / changeTime, 0, 1) : 1;
        curChangeTime += deltaTime;
        ParaObject = a + (b - a) * share;
    }
}
