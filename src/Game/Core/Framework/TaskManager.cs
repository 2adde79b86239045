using System.Collections;

namespace DravGame.Framework;

/// <summary>Creates coroutines for scripts, each as a <see cref="Task"/>.</summary>
public sealed class TaskManager : Singleton<TaskManager>
{
    public delegate void DelegateTask();
    public delegate void DelegateTask<A>(A a);
    public delegate void DelegateTask<A, B>(A a, B b);

    public void Init() { }

    public static Task CreateTask(IEnumerator? c, bool autoStart = true, Task.FinishedHandler? handler = null) =>
        new(c, autoStart, handler);

    /// <summary>Creates a task that calls a delegate after <paramref name="delayTime"/> seconds of game time, counted from the next frame.</summary>
    public static Task CreateDelayTask(float delayTime, DelegateTask? dele, bool autoStart = true,
        Task.FinishedHandler? handler = null) => new(DelayIEnumerator(delayTime, dele), autoStart, handler);

    public static Task CreateDelayTask<A>(float delayTime, DelegateTask<A>? dele, A a, bool autoStart = true,
        Task.FinishedHandler? handler = null) => CreateDelayTask(delayTime, () => dele?.Invoke(a), autoStart, handler);

    public static Task CreateDelayTask<A, B>(float delayTime, DelegateTask<A, B>? dele, A a, B b, bool autoStart = true,
        Task.FinishedHandler? handler = null) => CreateDelayTask(delayTime, () => dele?.Invoke(a, b), autoStart, handler);

    static IEnumerator DelayIEnumerator(float delayTime, DelegateTask? dele)
    {
        yield return delayTime;
        dele?.Invoke();
    }
}
