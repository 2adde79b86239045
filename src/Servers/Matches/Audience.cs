using System.Collections.Generic;
using System.Linq;
using System.Security.Cryptography;
using DravNet;

namespace DravGame;

/// <summary>The viewers of a running match. They see it a little later than its players.</summary>
sealed class Audience(RUDPListener lines, int map)
{
    const int ClosedByServer = 2;

    /// <summary>
    /// Seconds for which viewers wait between the last frame and the result. During a longer wait their clients would report a lost connection.
    /// </summary>
    const double Delay = 1.5;

    /// <summary>Seconds between two messages with the number of viewers.</summary>
    const int CountInterval = 2;

    /// <summary>Seconds after which a viewer who has lost the connection to the lobby is removed.</summary>
    const double Patience = 30;

    readonly Dictionary<LocalPlayer, Place> viewers = [];

    /// <summary>The result that each player's client has reported, in the order in which the reports came.</summary>
    readonly OrderedDictionary<LocalPlayer, MatchReport> reports = [];

    /// <summary>Seconds until the number of viewers is sent again.</summary>
    double counting;

    /// <summary>The number of viewers that was sent last.</summary>
    int told;

    public int Count => viewers.Count;

    /// <summary>True while viewers still wait for the result of the match.</summary>
    public bool AwaitsResult => viewers.Count > 0 && reports.Count > 0;

    public bool Has(LocalPlayer viewer) => viewers.ContainsKey(viewer);

    /// <summary>True for a viewer who has connected again since the message that lets them in, which may be lost.</summary>
    public bool HasReturned(LocalPlayer viewer) => viewers.TryGetValue(viewer, out Place? place) && place.Invited != viewer.Client;

    /// <summary>Opens a connection to the battle for the viewer.</summary>
    /// <returns>Session number of the connection, which the client has to know.</returns>
    public uint Admit(LocalPlayer viewer, RelayedBattle battle)
    {
        uint session = (uint)RandomNumberGenerator.GetInt32(1, int.MaxValue);
        RUDP line = lines.Admit(session);
        (viewers[viewer], viewer.IsWatching) = (new Place(session, line, viewer.Client), true);
        battle.Watch(line);
        return session;
    }

    public void Dismiss(LocalPlayer viewer, RelayedBattle battle)
    {
        if (!viewers.Remove(viewer, out Place? place)) return;
        viewer.IsWatching = false;
        battle.LookAway(place.Line);
        lines.Dismiss(place.Session);
    }

    /// <param name="isDecided">True when the match is over for its players.</param>
    /// <returns>True when it is time to send the number of viewers to players and viewers.</returns>
    public bool Update(double seconds, RelayedBattle battle, bool isDecided)
    {
        foreach (var (viewer, place) in viewers.ToList())
        {
            place.Away = viewer.IsHere ? 0 : place.Away + seconds;
            if (place.Away > Patience) Dismiss(viewer, battle);
            else if (EndFor(viewer, battle, isDecided) is { } report)
            {
                // The viewer gets no more frames, and sees the last picture until the result comes.
                battle.LookAway(place.Line);
                place.Behind -= seconds;
                if (place.Behind <= 0 && viewer.IsHere) TakeLeave(viewer, OutcomeOf(report, viewer.Watched), battle);
            }
        }
        if ((counting -= seconds) > 0 || viewers.Count == 0 && told == 0) return false;
        (counting, told) = (CountInterval, viewers.Count);
        return true;
    }

    public void Send<T>(OpCode code, T record)
    {
        foreach (LocalPlayer viewer in viewers.Keys) viewer.Send(code, record);
    }

    /// <summary>Sends all viewers the result, or the notice that the match has ended, and removes them.</summary>
    public void DismissAll(RelayedBattle battle)
    {
        foreach (LocalPlayer viewer in viewers.Keys.ToList())
        {
            MatchReport? report = EndFor(viewer, battle, true);
            TakeLeave(viewer, report is null ? new leave_watch_toc { reason = ClosedByServer } : OutcomeOf(report, viewer.Watched), battle);
        }
    }

    /// <summary>Stores the result that a player's client has reported, to show it to the viewers. Ignores players who have left early.</summary>
    public void Remember(LocalPlayer player, MatchReport report)
    {
        if (report.IsFinished) reports[player] = report;
    }

    /// <summary>
    /// Returns the result to show to a viewer; null while the match goes on for them. In survival, it is over for a viewer when it is over for the player whom
    /// they watch.
    /// </summary>
    MatchReport? EndFor(LocalPlayer viewer, RelayedBattle battle, bool isDecided)
    {
        if (reports.Count == 0) return null;
        MatchReport last = reports.GetAt(reports.Count - 1).Value;
        if (last.Mode != LevelMode.Survival) return isDecided ? last : null;
        if (viewer.Watched is { } watched && reports.TryGetValue(watched, out MatchReport? own)) return own;
        return viewer.Watched?.Match?.Battle == battle ? null : last;
    }

    leave_watch_toc OutcomeOf(MatchReport report, LocalPlayer? watched)
    {
        pb_battle_player_result? seen = report.Players.Find(player => player.player_id == watched?.Id) ?? report.Own;
        var outcome = new leave_watch_toc { map_id = map, resources = report.ScoreSeenBy(seen?.camp ?? 1), best_express = report.Best };
        outcome.camp_rank.AddRange(report.Camps);
        outcome.players.AddRange(report.Lines);
        return outcome;
    }

    void TakeLeave(LocalPlayer viewer, leave_watch_toc outcome, RelayedBattle battle)
    {
        Dismiss(viewer, battle);
        viewer.Send(OpCode.REP_LEAVE_WATCH_TOC, outcome);
    }

    sealed class Place(uint session, RUDP line, GameClient? invited)
    {
        public uint Session => session;
        public RUDP Line => line;

        /// <summary>The connection to the lobby over which the viewer was let in.</summary>
        public GameClient? Invited => invited;

        /// <summary>Seconds since the viewer has lost the connection to the lobby.</summary>
        public double Away;

        /// <summary>
        /// Seconds for which the viewer still waits for the result. They are counted from the moment at which the match is over for the viewer.
        /// </summary>
        public double Behind = Delay;
    }
}
