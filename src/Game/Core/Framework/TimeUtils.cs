using System;

namespace DravGame.Framework;

/// <summary>
/// Conversions of server time. It counts from 08:00 on 1 January 1970, so that results in UTC show the wall clock of the servers.
/// </summary>
public static class TimeUtils
{
    static readonly DateTime epochStart = new(1970, 1, 1, 8, 0, 0, DateTimeKind.Utc);

    /// <summary>Milliseconds of server time until now, with fraction.</summary>
    public static double CurrentTimestamp => (DateTime.UtcNow - epochStart).TotalMilliseconds;

    public static DateTime CurrentDateTime(int time) => epochStart.AddSeconds(time);
}
