using System;

namespace DravGame;

/// <summary>How long a phase of a timed area lasts. It counts logic frames, so that it ends in the same one everywhere.</summary>
/// <param name="isStrict">It has to be longer than its time, not only as long.</param>
public struct PhaseClock(float seconds, bool isStrict = false)
{
    readonly VFixedPoint limit = VFixedPoint.Create(seconds);
    int ticks;

    /// <summary>The phase takes no time at all.</summary>
    public readonly bool IsSkipped => limit <= VFixedPoint.Zero;

    public void Restart() => ticks = 0;

    /// <summary>One frame more. True when the phase is over.</summary>
    public bool Tick(VFixedPoint dt)
    {
        VFixedPoint passed = dt * ++ticks;
        return isStrict ? passed > limit : passed >= limit;
    }

    /// <summary>For bars and rings: from 0 to 1.</summary>
    public readonly float Share(VFixedPoint dt) => IsSkipped ? 0 : Math.Min((dt * ticks / limit).ToFloat, 1);
}
