namespace Ombe;

public delegate void _D_Void();
public delegate void _D_Timer_Exten(TimerEvent timer);

/// <summary>A call after a delay in game time, then repeated at an interval, for a number of times or without end.</summary>
public class TimerEvent
{
    const int Endless = -1;

    public _D_Void? handler;
    public _D_Timer_Exten? handler_exten;
    int execTimes = 1;
    float interval = 1;
    float nextTrrigerTime = -10000;

    public TimerEvent(_D_Void? onHandler, float interval, int execTimes, float delay)
    {
        handler = onHandler;
        InitConfig(interval, execTimes, delay);
    }

    public TimerEvent(_D_Timer_Exten? onHandler, float interval, int execTimes, float delay)
    {
        handler_exten = onHandler;
        InitConfig(interval, execTimes, delay);
    }

    /// <param name="execTimes">Number of times that the handler is called; -1 repeats without end.</param>
    public void InitConfig(float interval, int execTimes, float delay)
    {
        this.interval = interval;
        this.execTimes = execTimes;
        nextTrrigerTime = Clock.GameTime + delay;
    }

    public bool ValidHander => handler is not null || handler_exten is not null;

    public virtual bool CheckValid() => execTimes != 0 && ValidHander;

    public bool isTrrigerTime() => nextTrrigerTime <= Clock.GameTime;

    /// <summary>Ends the repetition of the timed call; the manager removes it in the next frame.</summary>
    public void Stop() => execTimes = 0;

    /// <summary>Makes the timed call when it is due. The next interval starts at the current frame, so delays of up to one frame add up.</summary>
    public virtual void Tick()
    {
        if (!isTrrigerTime()) return;
        if (execTimes != Endless) execTimes--;
        try
        {
            handler?.Invoke();
            handler_exten?.Invoke(this);
        }
        finally
        {
            // The time of the next call is set after an exception, too; else the event would fail again on every frame.
            nextTrrigerTime = Clock.GameTime + interval;
        }
    }
}
