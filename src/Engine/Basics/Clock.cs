using System;

namespace Engine.Basics;

/// <summary>Frame number and times in seconds. All of them stay constant during a frame.</summary>
public static class Clock
{
    static double gameTime, realTime;

    public static int Frame { get; private set; }
    public static float GameTime { get; private set; }
    public static float FrameTime { get; private set; }
    public static float RealTime { get; private set; }
    public static float RealFrameTime { get; private set; }

    /// <summary>Real time in seconds as a double, for differences: after some hours <see cref="RealTime"/> loses its milliseconds.</summary>
    public static double RealSeconds => realTime;

    /// <summary>Speed of game time relative to real time; 1 is normal speed.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Game time in seconds as a double, for schedules and trails: after some days <see cref="GameTime"/> skips frames.</summary>
    public static double GameSeconds => gameTime;

    internal static void Reset()
    {
        gameTime = realTime = 0;
        Frame = 0;
        GameTime = FrameTime = RealTime = RealFrameTime = 0;
        Scale = 1;
    }

    /// <summary>Advances the clock by one frame. Game time sees at most <paramref name="longest"/> seconds, so that nothing leaps after a stall.</summary>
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
