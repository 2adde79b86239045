using System;
using System.Collections.Generic;

namespace Engine.Motion;

/// <summary>
/// Changes a value gradually, in game time. The tween ends with its owner. The end callback is called only when the value
/// arrives, not when the tween is stopped.
/// </summary>
public sealed class Tween
{
    static readonly List<Tween> running = new();

    readonly Destroyable owner;
    readonly float seconds, delay;
    readonly Ease ease;
    readonly Action<float> set;
    readonly Action? end;
    float passed;

    Tween(Destroyable owner, float seconds, Ease ease, Action<float> set, Action? end, float delay)
    {
        this.owner = owner;
        this.seconds = seconds;
        this.ease = ease;
        this.set = set;
        this.end = end;
        this.delay = delay;
        Restart();
    }

    public bool IsRunning { get; private set; }

    // The value is a weighted sum, since from + difference × share could miss the final value by a rounding error.
    public static Tween Start(Destroyable owner, float from, float to, float seconds, Ease ease, Action<float> set,
        Action? end = null, float delay = 0) =>
        new(owner, seconds, ease, share => set(from * (1 - share) + to * share), end, delay);

    public static Tween Start(Destroyable owner, Vec3 from, Vec3 to, float seconds, Ease ease, Action<Vec3> set,
        Action? end = null, float delay = 0) =>
        new(owner, seconds, ease, share => set(from * (1 - share) + to * share), end, delay);

    public static Tween Start(Destroyable owner, Colour from, Colour to, float seconds, Ease ease, Action<Colour> set,
        Action? end = null, float delay = 0) =>
        new(owner, seconds, ease, share => set(Colour.Lerp(from, to, share)), end, delay);

    public void Stop() => IsRunning = false;

    public void Restart()
    {
        passed = 0;
        IsRunning = true;
        if (!running.Contains(this)) running.Add(this);
    }

    internal static void Reset() => running.Clear();

    /// <summary>Advances all tweens. A tween that is started by a callback joins in the next frame.</summary>
    internal static void StepAll()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++) running[i].Step(Clock.FrameTime);
        running.RemoveAll(static t => !t.IsRunning);
    }

    void Step(float frameTime)
    {
        if (owner.IsDestroyed) Stop();
        if (!IsRunning) return;
        passed += frameTime;
        if (passed < delay) return;
        float share = passed >= delay + seconds ? 1 : (passed - delay) / seconds;
        if (share >= 1) Stop();
        try
        {
            set(ease.At(share));
            if (share >= 1) end?.Invoke();
        }
        catch (Exception failure)
        {
            Stop();
            Log.Exception(failure, owner);
        }
    }
}
