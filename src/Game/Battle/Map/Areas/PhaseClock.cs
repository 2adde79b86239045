using System;

namespace DravGame;

/// <summary>Timer for a phase of a timed area. It counts logic frames, so that the phase ends in the same frame on every client.</summary>
/// <param name="isStrict">True to end the phase in the first frame after its time; false to end it already in a frame at exactly that time.</param>
public struct PhaseClock(float seconds, bool isStrict = false)
{
    readonly VFixedPoint limit = VFixedPoint.Create(seconds);
    int ticks;

    /// <summary>True for a phase that takes no time at all.</summary>
    public readonly bool IsSkipped => limit <= VFixedPoint.Zero;

    public void Restart() => ticks = 0;

    /// <summary>Counts one logic frame. True when the phase is over.</summary>
    public bool Tick(VFixedPoint dt)
    {
        VFixedPoint passed = dt * ++ticks;
        return isStrict ? passed > limit : passed >= limit;
    }

    /// <summary>Returns the elapsed share of the phase, from 0 to 1, for bars and rings.</summary>
    public readonly float Share(VFixedPoint dt) => IsSkipped ? 0 : Math.Min((dt * ticks / limit).ToFloat, 1);
}
