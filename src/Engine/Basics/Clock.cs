using System;

namespace Engine.Basics;

/// <summary>All times stay constant during a frame.</summary>
public static class Clock
{
    static double gameTime, realTime;

    public static int Frame { get; private set; }
    public static float GameTime { get; private set; }
    public static float FrameTime { get; private set; }
    public static float RealTime { get; private set; }
    public static float RealFrameTime { get; private set; }

    /// <summary>Real time for subtractions: hours into a run the short form has lost its milliseconds.</summary>
    public static double RealSeconds => realTime;

    /// <summary>How fast game time runs against real time.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Stored for settings that ask for it; nothing steps by it.</summary>
    public static float FixedStep { get; set; } = 0.02f;

    /// <summary>Game time as it is summed up, for schedules.</summary>
    internal static double Now => gameTime;

    internal static void Reset()
    {
        gameTime = realTime = 0;
        Frame = 0;
        GameTime = FrameTime = RealTime = RealFrameTime = 0;
        Scale = 1;
        FixedStep = 0.02f;
    }

    /// <summary>A long stall counts as <paramref name="longest"/> seconds, so that nothing leaps.</summary>
    internal static void Step(float realSeconds, float longest)
    {
        Frame++;
        RealFrameTime = realSeconds;
        FrameTime = Math.Min(realSeconds, longest) * Scale;
        realTime += realSeconds;
        gameTime += FrameTime;
        RealTime = (float)realTime;
        GameTime = (float)gameTime;
    }
}
