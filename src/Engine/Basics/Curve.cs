/*
 * Keeps (time, value) keys in ascending order of time through Add, because At walks them from the
 * front to find the two around a time.
 */
using System.Collections.Generic;

namespace Engine.Basics;

/// <summary>Keyed values over time with straight lines between them, constant beyond both ends.</summary>
public sealed class Curve
{
    readonly List<(float Time, float Value)> keys = new();

    public Curve(params (float Time, float Value)[] keys)
    {
        // Goes through Add, so the keys may be given in any order.
        foreach (var (time, value) in keys) Add(time, value);
    }

    public IReadOnlyList<(float Time, float Value)> Keys => keys;

    public void Add(float time, float value)
    {
        // Searching from the end places a key behind those of equal time; two keys at one time
        // thus make a jump.
        int at = keys.Count;
        while (at > 0 && keys[at - 1].Time > time) at--;
        keys.Insert(at, (time, value));
    }

    public float At(float time)
    {
        if (keys.Count == 0) return 0;
        if (time <= keys[0].Time) return keys[0].Value;
        for (int i = 1; i < keys.Count; i++)
        {
            if (time > keys[i].Time) continue;
            var (start, from) = keys[i - 1];
            var (end, to) = keys[i];
            // Keys (0, 10) and (2, 20) at time 0.5 give 10 + 10 * 0.25 = 12.5.
            return end > start ? from + (to - from) * ((time - start) / (end - start)) : to;
        }
        return keys[^1].Value;
    }
}
