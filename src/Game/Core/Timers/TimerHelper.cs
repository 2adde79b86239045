using System.Collections;

namespace DravGame;

public static class TimerHelper
{
    public delegate void TriggerHandler();

    /// <summary>In game time, and only while the component's object stays in the scene.</summary>
    public static Routine CallAfter(SceneComponent behaviour, float time, TriggerHandler handler) =>
        behaviour.Run(triggerEnumerator(time, handler));

    static IEnumerator triggerEnumerator(float time, TriggerHandler handler)
    {
        yield return time;
        handler();
        yield return null;
    }
}
