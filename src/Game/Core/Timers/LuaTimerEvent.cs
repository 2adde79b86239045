using System;
using DravGame;
using Kessbar;

namespace Ombe;

/// <summary>A timed call of a script function, which gets this event as its argument.</summary>
public sealed class LuaTimerEvent : TimerEvent
{
    public LuaTimerEvent(string module, string function, float interval, int execTimes, float delay)
        : base(timer => Util.CallMethod(module, function, [timer]), interval, execTimes, delay) { }

    public LuaTimerEvent(_D_Timer_Exten luaFunc, float interval, int execTimes, float delay)
        : base(luaFunc, interval, execTimes, delay) { }

    /// <summary>Calls the script function when it is due. Errors of the script are logged.</summary>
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
