namespace DravGame;

/// <summary>How long a phase of a timed area lasts. It counts logic frames, so that it ends in the same one everywhere.</summary>
/// <param name="isStrict">It has to be longer than its time, not only as long.</param>
public struct PhaseClock(float seconds, bool isStrict = false)
{
    readonly VFixedPoint limit = VFixedPoint.Create(seconds);
    int ticks;

    public void Restart() => ticks = 0;

    /// <summary>One frame more. True when the phase is over.</summary>
    public bool Tick(VFixedPoint dt)
    {
        VFixedPoint passed = dt * ++ticks;
        return isStrict ? passed > limit : passed >= limit;
    }
}
