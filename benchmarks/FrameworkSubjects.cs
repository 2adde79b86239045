using DravGame;

namespace Benchmarks;

/// <summary>Measures code that runs many times a frame and must not allocate.</summary>
static class FrameworkSubjects
{
    const int Handlers = 4, Timers = 100;

    static int calls;

    [Subject("message")]
    static void Messages(Bench bench)
    {
        for (int i = 0; i < Handlers; i++) MessageManager.RegistMessage(MessageLocal.BAG_UPDATE, Count);
        Measure(bench, "message.send", n => { for (int i = 0; i < n; i++) MessageManager.DispatchMessage(MessageLocal.BAG_UPDATE, bench); });
    }

    [Subject("event")]
    static void Events(Bench bench)
    {
        var events = new EventManager();
        for (int i = 0; i < Handlers; i++) events.RegisterEvent(1, Count);
        Measure(bench, "event.trigger", n => { for (int i = 0; i < n; i++) events.Trigger(1, bench, null, null, null, null); });
    }

    /// <summary>Measures a pass over many timers, of which one ends and is replaced.</summary>
    [Subject("timer")]
    static void Ticks(Bench bench)
    {
        var timers = new TimerMgr();
        Timer.EventHandler tick = static () => calls++, renew = null!;
        renew = () => timers.Wait(0.1f, renew);
        for (int i = 1; i < Timers; i++) timers.Wait(0, -1, 1, tick);
        renew();
        Measure(bench, "timer.tick", n => { for (int i = 0; i < n; i++) timers.OnUpdate(0.1f); });
    }

    static void Measure(Bench bench, string name, System.Action<int> repeat)
    {
        bench.Time(name, repeat);
        bench.Bytes(name + ".bytes", repeat);
    }

    static void Count(Message message) => calls++;
}
