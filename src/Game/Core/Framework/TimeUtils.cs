using System;

namespace DravGame.Framework;

/// <summary>Server time counts from eight in the morning, so that plain UTC reads as the servers' wall clock.</summary>
public static class TimeUtils
{
    static readonly DateTime epochStart = new(1970, 1, 1, 8, 0, 0, DateTimeKind.Utc);

    /// <summary>Milliseconds, with fraction.</summary>
    public static double CurrentTimestamp => (DateTime.UtcNow - epochStart).TotalMilliseconds;

    public static DateTime CurrentDateTime(int time) => epochStart.AddSeconds(time);
}
