using System;

namespace Engine.Motion;

/// <summary>How the speed of an animated change develops from its start to its end.</summary>
public enum Ease { Linear, In, Out, InOut, OutBack, Step }

public static class Eases
{
    /// <summary>Returns how much of a change is done after a fraction of its time: 0 at the start, 1 at the end.</summary>
    public static float At(this Ease ease, float time)
    {
        float left = 1 - time;
        return ease switch
        {
            Ease.In => time * time,
            Ease.Out => 1 - left * left,
            Ease.InOut => time * time * (3 - 2 * time),
            // Overshoots the final value and comes back.
            Ease.OutBack => 1 - left * left * (left * 2.70158f - 1.70158f),
            Ease.Step => MathF.Floor(time),
            _ => time,
        };
    }
}
