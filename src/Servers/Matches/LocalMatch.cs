using System;
using System.Collections.Generic;
using System.Linq;
using DravNet;

namespace DravGame;

/// <summary>
/// A match from the search to its end: its players confirm, choose their heroes, load the map and play over the battle relay.
/// Each stage has a time limit, after which it goes on without those who have not answered.
/// </summary>
sealed partial class LocalMatch(RUDPListener lines, TableMap map, MatchMaker maker)
{
    enum Stage { Search, Confirm, Choice, Loading, Play, Over }

    const int ConfirmTime = 15, ChoiceTime = 20, LoadingTime = 40, FrameInterval = 66, Loaded = 100;

    /// <summary>Largest report of a match's result in bytes, since it is stored in the player's history.</summary>
    const int LongestResult = 16384;

    /// <summary>Seconds for which the first frame waits for players who are still loading.</summary>
    const int EntryTime = 10;

    /// <summary>Seconds after which a match without connected players ends.</summary>
    const int DesertedTime = 180;

    /// <summary>Seconds after which a match without connected players ends when others have reported its result. A lost connection is restored by then.</summary>
    const int DecidedTime = 10;

    readonly List<Member> members = [];

    /// <summary>Camps of the computer heroes that have a seat in the room; null for a match without a room, where they take all empty places.</summary>
    readonly List<int>? computers;

    /// <summary>The room in which the match was started; null for a match that players have searched for.</summary>
    readonly LocalRoom? room;

    readonly pb_battle_params setup = new();

    readonly Audience audience = new(lines, map.ID);

    Stage stage;

    /// <summary>Seconds since the match has entered its present stage, such as the choice of heroes.</summary>
    double time;

    /// <summary>Seconds for which no player of the match has been connected.</summary>
    double deserted;

    /// <summary>Milliseconds since the last frame was due.</summary>
    double frameTime;

    public int Map => map.ID;
    public int Players => members.Count;
    public bool IsSearching => stage is Stage.Search or Stage.Confirm;

    /// <summary>True while the match may be cancelled: during the search, and for a single player also during the choice of a hero.</summary>
    public bool CanBeCalledOff => IsSearching || stage == Stage.Choice && members.Count == 1;

    public bool IsPlayed => stage == Stage.Play;

    /// <summary>True while clients load or play the match.</summary>
    public bool HasBegun => stage is Stage.Loading or Stage.Play;

    public bool IsOver => stage == Stage.Over;
    public RelayedBattle? Battle { get; private set; }
    public int Viewers => audience.Count;
    public bool IsWatchedBy(LocalPlayer player) => audience.Has(player);
    public LevelMode Mode => ProcessDebugLevel.ModeOf(Map);
    public IEnumerable<LocalPlayer> Fighters => members.Where(static member => !member.HasLeft).Select(static member => member.Player);

    int Seats => map.MaxPlayerPerCamp * map.CampCount;

    /// <summary>True when no player is left, and no viewer waits for the result.</summary>
    bool IsDeserted => members.TrueForAll(static member => member.HasLeft) && !audience.AwaitsResult;

    /// <summary>Creates a match for the players who are seated in a room. It begins with the choice of heroes.</summary>
    public LocalMatch(RUDPListener lines, LocalRoom room, MatchMaker maker, IEnumerable<(LocalPlayer? Player, int Camp)> seats) : this(lines, room.Map, maker)
    {
        (this.room, room.Match, computers) = (room, this, []);
        foreach (var (player, camp) in seats)
        {
            if (player is null) computers.Add(camp);
            else Add(player, camp);
        }
        AskForHeroes();
    }

    /// <summary>True when no other players may join the search.</summary>
    public bool IsClosed { get; init; }

    /// <summary>True when a team of this size can join the search. A team plays in one camp.</summary>
    public bool HasRoom(int players) => !IsClosed && stage == Stage.Search && CampFor(players) > 0;

    public void Join(IReadOnlyList<LocalPlayer> team)
    {
        int camp = CampFor(team.Count);
        foreach (LocalPlayer player in team) Add(player, camp);
    }

    /// <summary>All players in the camp of a player, including that player.</summary>
    public IEnumerable<LocalPlayer> SideOf(LocalPlayer player) =>
        Find(player) is { } own ? members.Where(member => member.Camp == own.Camp && !member.HasLeft).Select(static member => member.Player) : [];

    /// <summary>
    /// Takes players out of the match. During the search and the confirmation the others go on searching; later a computer player takes over the hero.
    /// </summary>
    public void Leave(params ReadOnlySpan<LocalPlayer> players)
    {
        foreach (LocalPlayer player in players)
        {
            player.Match = null;
            if (Find(player) is not { } member) continue;
            if (stage == Stage.Search) members.Remove(member);
            else member.HasLeft = true;
        }
        if (stage == Stage.Confirm) Fail();
        if (IsDeserted) End();
    }

    public void Handle(LocalPlayer player, MsgObject message)
    {
        if (Find(player) is not { } member) return;
        switch (message.msgID)
        {
            case OpCode.REQ_MATCH_VERIFY_TOS when stage == Stage.Confirm:
                member.IsDone = true;
                Send(OpCode.REP_MATCH_VERIFY_TOC, new match_verify_toc { player_id = player.Id });
                break;
            case OpCode.REQ_CHOOSE_CHARACTER_TOS when stage == Stage.Choice && !member.IsDone:
                Choose(member, ProtoUtil.DeserializeProto<choose_character_tos>(message));
                break;
            case OpCode.REQ_BATTLE_LOADING_TOS when stage == Stage.Loading:
                int progress = ProtoUtil.DeserializeProto<battle_loading_tos>(message).rate_of_progress;
                member.IsDone = progress >= Loaded;
                Send(OpCode.REP_BATTLE_LOADING_TOC, new battle_loading_toc { player_id = player.Id, rate_of_progress = progress });
                break;
            case OpCode.REQ_START_BATTLE_TOS when stage == Stage.Play: Return(member); break;
            case OpCode.REQ_START_BATTLE_TOS: Resume(player); break;
            case var request when IsResult(request) && stage == Stage.Play && message.getLen() <= LongestResult: Settle(member, message); break;
        }
    }

    /// <summary>Notes that a client is loading the lobby. The client ignores messages meanwhile, so <see cref="Resume"/> repeats them afterwards.</summary>
    public void AwaitLobby(LocalPlayer player)
    {
        if (Find(player) is { } member) (member.LoadsLobby, member.Told) = (true, null);
    }

    /// <summary>Repeats the messages of the match's present stage to a client that has connected again or has loaded the lobby.</summary>
    public void Resume(LocalPlayer player)
    {
        if (Find(player) is not { } member || member.Told == player.Client) return;
        (member.LoadsLobby, member.Told) = (false, player.Client);
        switch (stage)
        {
            case Stage.Confirm:
                player.Send(OpCode.REP_START_MATCH_VERIFY_TOC, Question);
                foreach (Member other in members.Where(static other => other.IsDone))
                    player.Send(OpCode.REP_MATCH_VERIFY_TOC, new match_verify_toc { player_id = other.Player.Id });
                break;
            case Stage.Choice:
                player.Send(OpCode.REP_START_CHOOSE_CHARACTER_TOC, Choice);
                foreach (Member other in members.Where(static other => other.Hero > 0)) player.Send(OpCode.REP_CHOOSE_CHARACTER_TOC, PickOf(other));
                break;
            case Stage.Loading: player.Send(OpCode.REP_START_BATTLE_LOADING_TOC, Loading); break;
            // A client that is in the battle already continues without a message.
            case Stage.Play when !Battle!.HasEntered(members.IndexOf(member)): Announce(member); break;
        }
    }

    public void Update(double seconds)
    {
        time += seconds;
        // Once a player is done with the present stage, the match no longer waits for players without a connection. They join that stage when they are back.
        bool isAnybodyDone = members.Exists(static member => member.IsDone);
        bool isDone = members.TrueForAll(member => member.IsDone || member.HasLeft || isAnybodyDone && !IsSearching && !member.Player.IsHere);
        switch (stage)
        {
            case Stage.Search when members.Count == Seats || time > maker.Patience || !maker.CouldMoreCome:
                if (members.Count == 1) EndSearch();
                else AskForConfirmation();
                break;
            case Stage.Confirm when isDone: EndSearch(); break;
            case Stage.Confirm when members.Exists(IsLate): Fail(); break;
            case Stage.Choice when isDone || time > ChoiceTime: AskToLoad(); break;
            case Stage.Loading when isDone || time > LoadingTime: Begin(); break;
            case Stage.Play: Play(seconds); break;
        }
    }

    /// <summary>Ends a match after an error, and sends all players back to the lobby.</summary>
    public void Abandon()
    {
        if (IsSearching) Send(OpCode.REP_END_MATCH_VERIFY_TOC, new end_match_verify_toc { map_id = Map });
        else Send(OpCode.REP_LEAVE_BATTLE_TOC, new leave_battle_toc());
        End();
    }

    void End()
    {
        if (Battle is not null) audience.DismissAll(Battle);
        Enter(Stage.Over);
        foreach (Member member in members)
        {
            lines.Dismiss(member.Session);
            if (member.Player.Match == this) member.Player.Match = null;
        }
        SettleForAbsent();
    }

    void Enter(Stage next)
    {
        (stage, time) = (next, 0);
        foreach (Member member in members) (member.IsDone, member.Told) = (false, member.LoadsLobby ? null : member.Player.Client);
    }

    void Send<T>(OpCode code, T record)
    {
        foreach (Member member in members)
        {
            if (!member.HasLeft) member.Player.Client?.Send(code, record);
        }
    }

    void Add(LocalPlayer player, int camp)
    {
        members.Add(new Member(player, camp));
        (player.Match, player.LastResult) = (this, null);
    }

    int FreeIn(int camp) => map.MaxPlayerPerCamp - members.Count(member => member.Camp == camp);

    /// <summary>Returns the camp with the most free places if they are enough for the given number of players; otherwise 0.</summary>
    int CampFor(int players) => Enumerable.Range(1, map.CampCount).MaxBy(FreeIn) is var camp && FreeIn(camp) >= players ? camp : 0;

    List<int> FreePlaces() => [.. Enumerable.Range(1, map.CampCount).SelectMany(camp => Enumerable.Repeat(camp, FreeIn(camp)))];

    Member? Find(LocalPlayer player) => members.Find(member => member.Player == player);

    sealed class Member(LocalPlayer player, int camp)
    {
        public readonly LocalPlayer Player = player;
        public readonly int Camp = camp;
        public int Hero;

        /// <summary>Number of the talent sheet that the player has chosen, from 1.</summary>
        public int Sheet = 1;

        public uint Session;

        /// <summary>The connection over which the player got the messages of the match's present stage; null when they have to be repeated.</summary>
        public GameClient? Told;

        /// <summary>The connection over which the player was last told of the one to the battle; null before the match begins.</summary>
        public GameClient? Invited;

        public bool LoadsLobby;

        /// <summary>True when the player has done what the match's present stage waits for, such as confirming or loading.</summary>
        public bool IsDone;

        public bool HasLeft, IsReplaced;

        /// <summary>True when the client of the player has reported the result.</summary>
        public bool HasFinished;
    }
}
