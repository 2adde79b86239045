using System;

namespace DravGame.Framework;

/// <summary>
/// Converts the Unix time that servers send, in seconds, to the local time of the servers, eight hours ahead of UTC. Therefore the epoch is 08:00 instead of
/// midnight.
/// </summary>
public static class TimeUtils
{
    static readonly DateTime epochStart = new(1970, 1, 1, 8, 0, 0, DateTimeKind.Utc);

    /// <summary>Milliseconds since 08:00 UTC on 1 January 1970, with fraction: eight hours less than Unix time.</summary>
    public static double CurrentTimestamp => (DateTime.UtcNow - epochStart).TotalMilliseconds;

    public static DateTime CurrentDateTime(int time) => epochStart.AddSeconds(time);
}
