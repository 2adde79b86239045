using System.Collections.Generic;
using System.Linq;
using System.Security.Cryptography;
using DravNet;

namespace DravGame;

/// <summary>Those who look on at a running match. They see it some seconds later than its players.</summary>
sealed class Audience(RUDPListener lines, int map)
{
    const int ClosedByServer = 2;

    /// <summary>Seconds that viewers are behind, and between two counts of them.</summary>
    const int Delay = 3, CountInterval = 2;

    /// <summary>Seconds in which a viewer's cut line to the lobby is mended.</summary>
    const double Patience = 30;

    readonly Dictionary<LocalPlayer, Place> viewers = [];

    /// <summary>Seconds until everybody is told again how many there are.</summary>
    double counting;

    /// <summary>The number of viewers that was told last.</summary>
    int told;

    public int Count => viewers.Count;

    /// <summary>Somebody is about to see how it ended.</summary>
    public bool AwaitsResult => viewers.Values.Any(static place => place.Outcome is not null);

    public bool Has(LocalPlayer viewer) => viewers.ContainsKey(viewer);

    /// <summary>Gives the viewer a line of their own into the battle, whose number they are told.</summary>
    public uint Admit(LocalPlayer viewer, RelayedBattle battle)
    {
        uint session = (uint)RandomNumberGenerator.GetInt32(1, int.MaxValue);
        RUDP line = lines.Admit(session);
        viewers[viewer] = new Place(session, line);
        battle.Watch(line);
        return session;
    }

    public void Dismiss(LocalPlayer viewer, RelayedBattle battle)
    {
        if (!viewers.Remove(viewer, out Place? place)) return;
        battle.LookAway(place.Line);
        lines.Dismiss(place.Session);
    }

    /// <summary>True when players and viewers are to be told how many watch.</summary>
    public bool Update(double seconds, RelayedBattle battle)
    {
        foreach (var (viewer, place) in viewers.ToList())
        {
            place.Away = viewer.IsHere ? 0 : place.Away + seconds;
            if (place.Away > Patience) Dismiss(viewer, battle);
            else if (place.Outcome is { } outcome && (place.Ending -= seconds) <= 0) TakeLeave(viewer, outcome, battle);
        }
        if ((counting -= seconds) > 0 || viewers.Count == 0 && told == 0) return false;
        (counting, told) = (CountInterval, viewers.Count);
        return true;
    }

    public void Tell<T>(OpCode code, T record)
    {
        foreach (LocalPlayer viewer in viewers.Keys) viewer.Send(code, record);
    }

    /// <summary>Whoever watches is told how it ended, or else that it is over.</summary>
    public void DismissAll(RelayedBattle battle)
    {
        foreach (var (viewer, place) in viewers.ToList()) TakeLeave(viewer, place.Outcome ?? new leave_watch_toc { reason = ClosedByServer }, battle);
    }

    /// <summary>The match is over for a player: also for whoever watches them, and in most modes for everybody.</summary>
    public void Remember(LocalPlayer player, MatchReport report)
    {
        if (!report.IsFinished) return;
        foreach (var (viewer, place) in viewers)
        {
            bool seesOther = report.Mode == LevelMode.Survival && viewer.Watched != player && viewer.Watched?.Match == player.Match;
            if (place.Outcome is null && !seesOther) (place.Outcome, place.Ending) = (OutcomeOf(report, viewer.Watched), Delay);
        }
    }

    leave_watch_toc OutcomeOf(MatchReport report, LocalPlayer? watched)
    {
        int told = report.Own?.camp ?? 1, seen = report.Players.Find(player => player.player_id == watched?.Id)?.camp ?? told;
        var outcome = new leave_watch_toc
        { map_id = map, resources = SettlementSystem.ScoresSeenBy(seen, report.Score, told), best_express = Medals.Of(report.Players) };
        outcome.camp_rank.AddRange(report.Camps);
        outcome.players.AddRange(report.Lines);
        return outcome;
    }

    void TakeLeave(LocalPlayer viewer, leave_watch_toc outcome, RelayedBattle battle)
    {
        Dismiss(viewer, battle);
        viewer.Send(OpCode.REP_LEAVE_WATCH_TOC, outcome);
    }

    sealed class Place(uint session, RUDP line)
    {
        public uint Session => session;
        public RUDP Line => line;

        /// <summary>Seconds since the viewer was here.</summary>
        public double Away;

        /// <summary>What the viewer is told at the end, and the seconds until they have seen it.</summary>
        public leave_watch_toc? Outcome;
        public double Ending;
    }
}
