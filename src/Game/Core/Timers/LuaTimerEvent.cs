using System;
using DravGame;
using Kessbar;

namespace Ombe;

/// <summary>A timed call into the scripts, which get the event itself.</summary>
public sealed class LuaTimerEvent : TimerEvent
{
    public LuaTimerEvent(string module, string function, float interval, int execTimes, float delay)
        : base(timer => Util.CallMethod(module, function, [timer]), interval, execTimes, delay) { }

    public LuaTimerEvent(_D_Timer_Exten luaFunc, float interval, int execTimes, float delay)
        : base(luaFunc, interval, execTimes, delay) { }

    /// <summary>A script's mistake ends only its own call.</summary>
    public override void Tick()
    {
        try
        {
            base.Tick();
        }
        catch (Exception failure)
        {
            MDebug.LogError(failure);
        }
    }
}
