using System.Collections.Generic;
using DravGame.Framework;

namespace Ombe;

/// <summary>Ticks the timed calls of the lobby, the panels and the scripts once a frame.</summary>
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

    public void Update()
    {
        for (int i = 0; i < eventLists.Count; i++) Tick(eventLists[i]);
        if (invalidEvents.Count > 0) ClearEvents();
    }

    void Tick(TimerEvent e)
    {
        if (e.CheckValid()) e.Tick();
        else invalidEvents.Add(e);
    }

    void ClearEvents()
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
