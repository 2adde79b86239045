using System.Collections;

namespace DravGame;

public static class TimerHelper
{
    public delegate void TriggerHandler();

    /// <summary>Calls a handler after <paramref name="time"/> seconds of game time, unless the component's object is destroyed before.</summary>
    public static Routine CallAfter(SceneComponent behaviour, float time, TriggerHandler handler) =>
        behaviour.Run(triggerEnumerator(time, handler));

    static IEnumerator triggerEnumerator(float time, TriggerHandler handler)
    {
        yield return time;
        handler();
        yield return null;
    }
}
