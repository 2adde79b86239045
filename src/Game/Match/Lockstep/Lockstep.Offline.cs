using System;

namespace DravGame;

/// <summary>The game server has a say in matches without it: it frees the player for them first.</summary>
public sealed partial class Lockstep
{
    internal const int OfflineBattleAsked = 20001;
    const int OfflineBattleEnded = 20002;

    Action? pendingOfflineRequest;

    /// <summary>Number of replaced requests, which the server answers too.</summary>
    int replacedOfflineRequests;

    /// <summary>Starts the match once the game server agrees. A later request replaces an earlier one.</summary>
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
}
