using System;
using System.Collections.Generic;
using System.Runtime.ExceptionServices;
using DravGame.Framework;

namespace Ombe;

/// <summary>Runs the timed calls of the lobby, the panels and the scripts, once per rendered frame.</summary>
public sealed class TimerMgr : SingletonBehaviour<TimerMgr>
{
    readonly List<TimerEvent> eventLists = new(), invalidEvents = new();

    public void RegistTimer(TimerEvent? e)
    {
        if (e is not null) eventLists.Add(e);
    }

    public TimerEvent RegistTimer(_D_Void onHandler, float interval, int execTimes) =>
        Regist(new TimerEvent(onHandler, interval, execTimes, 0));

    public TimerEvent RegistTimer(_D_Timer_Exten onHandler, float interval, int execTimes) =>
        Regist(new TimerEvent(onHandler, interval, execTimes, 0));

    public void RemoveTimer(TimerEvent e) => eventLists._Remove(e);

    public override void OnFrame() => Update();

    /// <summary>Runs all timed calls. The first exception of a handler is thrown again after the others have run; further ones are logged.</summary>
    public void Update()
    {
        ExceptionDispatchInfo? failure = null;
        for (int i = 0; i < eventLists.Count; i++)
        {
            try { Tick(eventLists[i]); }
            catch (Exception thrown) when (failure is null) { failure = ExceptionDispatchInfo.Capture(thrown); }
            catch (Exception thrown) { Log.Exception(thrown); }
        }
        if (invalidEvents.Count > 0) ClearEvents();
        failure?.Throw();
    }

    public void Tick(TimerEvent e)
    {
        if (e.CheckValid()) e.Tick();
        else invalidEvents.Add(e);
    }

    public void ClearEvents()
    {
        for (int i = 0; i < invalidEvents.Count; i++) RemoveTimer(invalidEvents[i]);
        invalidEvents.Clear();
    }

    TimerEvent Regist(TimerEvent e)
    {
        eventLists.Add(e);
        return e;
    }
}
