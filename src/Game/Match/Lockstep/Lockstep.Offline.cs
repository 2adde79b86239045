using System;

namespace DravGame;

// Starts offline matches. The game server is asked first, to mark the player as busy.
public sealed partial class Lockstep
{
    internal const int OfflineBattleAsked = 20001, OfflineBattleEnded = 20002;

    Action? pendingOfflineRequest;

    /// <summary>Number of requests for an offline match that a later request has replaced, and that the server has not answered yet.</summary>
    int replacedOfflineRequests;

    /// <summary>
    /// Starts an offline match by calling <paramref name="request"/> once the game server has agreed. A later request replaces an earlier one.
    /// </summary>
    public void RequestOfflineBattle(Action? request)
    {
        if (request is null)
        {
            MDebug.LogError("invalid offline request");
            return;
        }
        if (pendingOfflineRequest is not null) replacedOfflineRequests++;
        pendingOfflineRequest = request;
        MiscValues.ReportClientEvent(OfflineBattleAsked);
    }

    public void OnOfflineRequestPromoted()
    {
        if (pendingOfflineRequest is not { } request)
        {
            if (replacedOfflineRequests == 0) MDebug.LogError("invalid offline request");
            else replacedOfflineRequests--;
            return;
        }
        pendingOfflineRequest = null;
        try
        {
            request();
        }
        catch (Exception failure)
        {
            MDebug.LogError(failure);
            MiscValues.ReportClientEvent(OfflineBattleEnded);
        }
    }

    /// <summary>Adds a frame to an offline match. Other matches get their frames from the server only.</summary>
    public void OnReceiveLocalFrame(FrameOpers? frame)
    {
        if (frame is not null && IsOffline) Looper?.OnReceiveLocalFrame(frame);
    }
}
