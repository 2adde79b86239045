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

    /// <summary>What viewers are told at the end: how the first player who was there to the end saw it.</summary>
    leave_watch_toc? outcome;

    /// <summary>Until they have seen the end, and until all are told again how many they are.</summary>
    double ending, counting;

    public int Count => viewers.Count;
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
        }
        bool isCounted = viewers.Count > 0 && (counting -= seconds) <= 0;
        if (isCounted) counting = CountInterval;
        if (outcome is not null && (ending -= seconds) <= 0) DismissAll(battle);
        return isCounted;
    }

    public void Tell<T>(OpCode code, T record)
    {
        foreach (LocalPlayer viewer in viewers.Keys) viewer.Send(code, record);
    }

    /// <summary>Whoever watches is told how it ended, or else that it is over.</summary>
    public void DismissAll(RelayedBattle battle)
    {
        leave_watch_toc last = outcome ?? new leave_watch_toc { reason = ClosedByServer };
        foreach (LocalPlayer viewer in viewers.Keys.ToList())
        {
            Dismiss(viewer, battle);
            viewer.Send(OpCode.REP_LEAVE_WATCH_TOC, last);
        }
    }

    public void Remember(MatchReport report)
    {
        if (outcome is not null) return;
        outcome = new leave_watch_toc { map_id = map, resources = report.Score, best_express = Medals.Of(report.Players) };
        outcome.camp_rank.AddRange(report.Camps);
        outcome.players.AddRange(report.Lines);
        ending = Delay;
    }

    sealed class Place(uint session, RUDP line)
    {
        public uint Session => session;
        public RUDP Line => line;

        /// <summary>Seconds since the viewer was here.</summary>
        public double Away;
    }
}
