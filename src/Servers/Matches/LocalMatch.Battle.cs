using System.Linq;
using System.Security.Cryptography;
using DravNet;

namespace DravGame;

// The match from its first frame on: who plays, who watches, and when it is over.
sealed partial class LocalMatch
{
    bool hasAskedForJournals;

    /// <summary>Ids of a player's hero in this match and of its skin; 0 for a player who is not in it.</summary>
    public (int Hero, int Skin) HeroOf(LocalPlayer player) =>
        setup.player_list.Find(seat => seat.id == player.Id) is { } seat ? (seat.character_id, seat.skin_id) : default;

    /// <summary>Returns the number of the profile picture of a player or computer hero.</summary>
    public int FaceOf(long player) => setup.player_list.Find(seat => seat.id == player)?.facelook ?? 1;

    /// <summary>Lets a player from the room of this match watch it, unless it is decided or they are in a match themselves.</summary>
    public void Show(LocalPlayer guest)
    {
        if (!IsPlayed || decided is not null && IsDecided || guest is not { Match: null, IsHere: true } || IsWatchedBy(guest)) return;
        guest.Watched = members[0].Player;
        Watch(guest);
    }

    public void Watch(LocalPlayer viewer)
    {
        viewer.Send(OpCode.REP_ENTER_WATCH_TOC, new enter_watch_toc { watch_server_info = Address(audience.Admit(viewer, Battle!)), @params = setup });
    }

    /// <summary>Lets a viewer in again whose client has no match after a lost connection.</summary>
    public void WatchAgain(LocalPlayer viewer)
    {
        if (!audience.HasReturned(viewer)) return;
        LookAway(viewer);
        Watch(viewer);
    }

    public void LookAway(LocalPlayer viewer)
    {
        if (Battle is not null) audience.Dismiss(viewer, Battle);
    }

    void Begin()
    {
        Enter(Stage.Play);
        Battle = new RelayedBattle(members.Select(Admit)) { AllowsRevival = Mode == LevelMode.IO };
        int[] levels = ComputerLevels.For(Mode, [.. members.Select(static member => (member.Camp, member.Player.Record.Pitch))],
            [.. setup.player_list.Skip(members.Count).Select(static player => player.camp)]);
        for (int i = 0; i < levels.Length; i++) Battle.Order(members.Count + i, FrameCommands.HandOver(levels[i]));
        foreach (Member member in members) Announce(member);
        foreach (LocalPlayer guest in room?.Players ?? []) Show(guest);
    }

    /// <summary>
    /// Gives a newly started client a new connection to the battle. A client that was told of one over its present line keeps that: after a lost line it asks for
    /// the match while the server tells of it by itself, and uses what it hears first.
    /// </summary>
    void Return(Member member)
    {
        if (member.Invited != member.Player.Client)
        {
            lines.Dismiss(member.Session);
            Battle!.Reseat(members.IndexOf(member), Admit(member));
        }
        Announce(member);
    }

    /// <summary>Opens a connection to the battle. Its session number is random, because it alone identifies the sender of a datagram.</summary>
    RUDP Admit(Member member) => lines.Admit(member.Session = (uint)RandomNumberGenerator.GetInt32(1, int.MaxValue));

    void Announce(Member member)
    {
        // The client does not know the new rank yet when the leader of the team has begun this match before the player has left the result of the last one.
        RankMedalDesk.Send(member.Player);
        member.Invited = member.Player.Client;
        member.Invited?.Send(OpCode.REP_START_BATTLE_TOC, new start_battle_toc
        {
            battle_info = Address(member.Session),
            @params = setup,
            // Clients show lessons about the map and the mode only in a player's first matches.
            battle_count = Feats.Count(member.Player.Record, Feat.Match, mode: 0),
        });
    }

    pb_battle Address(uint session) => new() { ip = "127.0.0.1", port = lines.Port, sessionid = (int)session, battle_id = setup.random_seed };

    void Play(double seconds)
    {
        Battle!.Receive();
        if (Battle.FrameOutOfStep is { } frame && !hasAskedForJournals) AskForJournals(frame);
        if (audience.Update(seconds, Battle, IsDecided)) SendViewerCount();
        deserted = members.Exists(static member => member.Player.Client is not null && !member.HasLeft) ? 0 : deserted + seconds;
        if (IsDeserted || deserted > (decided is null ? DesertedTime : DecidedTime))
        {
            End();
            return;
        }
        if (Battle.IsFull)
        {
            Abandon();
            return;
        }
        if (time < EntryTime && members.Exists(member => member.Player.IsHere && !Battle.HasEntered(members.IndexOf(member)))) return;
        for (int seat = 0; seat < members.Count; seat++) Replace(members[seat], seat);
        for (frameTime += seconds * 1000; frameTime >= FrameInterval; frameTime -= FrameInterval) Battle.MakeFrame();
    }

    /// <summary>
    /// True when most clients have reported the result, not counting players who had left before. A single client, which may be wrong or lie, does not end the
    /// match for viewers. Players who are away do not count either once others have seen the match to its end; until then they may return and play on.
    /// </summary>
    bool IsDecided => members.Count(static member => member.HasFinished)
        > members.Count(member => !member.HasLeft && (decided is null || member.Player.IsHere));

    /// <summary>
    /// Tells the players that their clients' simulations have diverged, so that each sees another match, and requests the journals of all clients to find the
    /// cause. Mostly one window was opened before an update and another one after it. A player who is alone in the match has just one simulation, which may have
    /// begun in a window of the former version.
    /// </summary>
    void AskForJournals(int frame)
    {
        hasAskedForJournals = true;
        if (Fighters.Count() > 1) Send(OpCode.REP_ERROR_CODE_TOC, new error_code_toc { code = (int)Refusal.MatchesDiffer });
        if (maker.Journals is not { } journals) return;
        for (int seat = 0; seat < members.Count; seat++)
        {
            LocalPlayer player = members[seat].Player;
            player.Send(OpCode.REP_BATTLE_CRASH_TOC, journals.Ask(setup.random_seed, player, frame, seat == Battle!.SeatOutOfStep));
        }
    }

    /// <summary>Lets a computer player take over the hero of a player who is gone, until the player is back.</summary>
    void Replace(Member member, int seat)
    {
        bool isGone = member.HasLeft || member.Player.Client is null;
        if (isGone == member.IsReplaced) return;
        member.IsReplaced = isGone;
        Battle!.Replace(seat, isGone);
    }

    /// <summary>Sends the number of viewers to all players and viewers.</summary>
    void SendViewerCount()
    {
        var count = new sync_attrs_toc();
        count.attrs.Add(new pb_attr { key = (int)MiscValueType.LiveAudienceCount, value = audience.Count });
        Send(OpCode.REP_SYNC_ATTRS_TOC, count);
        audience.Send(OpCode.REP_SYNC_ATTRS_TOC, count);
    }
}
