using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using DravNet;

namespace DravGame;

/// <summary>
/// The lobby of this machine's game server: all players, connected or not, their stored records, and the desks, each of which answers the requests about one
/// subject.
/// </summary>
sealed class LocalLobby
{
    readonly Dictionary<OpCode, Action<LocalPlayer, MsgObject>> answers = [];
    readonly Dictionary<long, LocalPlayer> players = [];
    readonly PlayerStore store;
    readonly RoleDesk roles;
    readonly Desk[] desks;

    /// <summary>Players who have logged in, and whose client has not been sent their team or room yet.</summary>
    readonly HashSet<LocalPlayer> newcomers = [];

    /// <summary>Players who were told that their progress cannot be saved at present.</summary>
    readonly HashSet<LocalPlayer> warned = [];

    int day;

    public LocalLobby(string folder)
    {
        store = new PlayerStore(folder);
        day = Today;
        foreach (var (id, record) in store.Records)
        {
            players[id] = new LocalPlayer(id, record);
            if (record.Name != "") Named[id] = record.Proof;
        }
        // Each desk, a part of the lobby, registers the requests that it answers. The first one to register a request gets it.
        var bag = new BagDesk(this);
        var rewards = new RewardDesk(this, bag);
        var heroes = new HeroDesk(this);
        var lessons = new LessonDesk(this, rewards);
        var attributes = new AttributeDesk(this);
        var mail = new MailDesk(this);
        Rooms = new RoomDesk(this);
        desks =
        [
            roles = new RoleDesk(this),
            bag,
            heroes,
            new ItemDesk(this, bag, rewards, heroes),
            rewards,
            mail,
            new FriendDesk(this, mail),
            Rooms,
            new TeamDesk(this, Rooms),
            new HistoryDesk(this),
            new TaskDesk(this, rewards, lessons),
            new AchievementDesk(this, rewards),
            new RankDesk(this),
            new RankMedalDesk(this),
            attributes,
            new GiftDesk(this, rewards, attributes),
            new StoreDesk(this, rewards),
            new RecruitDesk(this, rewards, attributes),
            new ChatDesk(this),
            lessons,
            new EmptyDesk(this),
        ];
    }

    /// <summary>All players who have ever logged in.</summary>
    public IReadOnlyCollection<LocalPlayer> Players => players.Values;

    /// <summary>
    /// Hashes of the keys of all players who have a name, by account number; see <see cref="PlayerRecord.Proof"/>. Concurrent, because the gateway reads them
    /// on other threads.
    /// </summary>
    public ConcurrentDictionary<long, string> Named { get; } = new();

    /// <summary>True when the last attempt to save the players' records to disk has failed.</summary>
    public bool IsBehind => store.IsBehind;

    public RoomDesk Rooms { get; }

    /// <summary>
    /// Raised when a player signs out, or joins a team or room. Handlers take the player out of their former team and room, and end their search.
    /// </summary>
    public event Action<LocalPlayer>? Freed;

    /// <summary>Raised when a player has logged in with a newly started client. The player may still be in a team or room.</summary>
    public event Action<LocalPlayer>? Entered;

    /// <summary>Raised when a player has finished a match. Handlers set the reward in the report, which is then sent to the player.</summary>
    public event Action<LocalPlayer, MatchReport>? MatchOver;

    /// <summary>
    /// Raised at midnight for each connected player. When other players log in later, the desks notice the new day by comparing a stored one with
    /// <see cref="Today"/>.
    /// </summary>
    public event Action<LocalPlayer>? DayBegan;

    public TimeProvider Time { get; set; } = TimeProvider.System;

    /// <summary>Today's date in the time zone of this machine, in days since 1 January 0001.</summary>
    public int Today => DateOnly.FromDateTime(Time.GetLocalNow().DateTime).DayNumber;

    public LocalPlayer? Find(long id) => players.GetValueOrDefault(id);

    /// <param name="lease">Lease of the window in which the player logs in. It may bring a newer record, from other servers.</param>
    public LocalPlayer Enter(long id, WindowLease? lease = null)
    {
        if (!players.TryGetValue(id, out LocalPlayer? player)) players[id] = player = new LocalPlayer(id, store.Of(id));
        if (lease is null) return player;
        if (lease.TakeRecord() is { } brought && brought.Revision > player.Record.Revision)
        {
            store.Replace(id, player.Record = brought);
            roles.Introduce(player);
        }
        player.Record.Proof = lease.Proof;
        if (player.Name != "") Named[id] = lease.Proof;
        store.Subscribe(id, lease);
        return player;
    }

    public void Greet(LocalPlayer player)
    {
        newcomers.Add(player);
        Entered?.Invoke(player);
    }

    /// <summary>Called when a client has opened the lobby. Sends the player of a newly started client the team or room that they are still in.</summary>
    public void Remind(LocalPlayer player)
    {
        player.IsPractising = false;
        if (!newcomers.Remove(player)) return;
        if (player.Company is { } team) player.Send(OpCode.REP_JOIN_TEAM_TOC, new join_team_toc { team_info = team.Info });
        else if (player.Room is { } room) RoomDesk.Show(player, room);
    }

    public void TakeLeave(LocalPlayer player)
    {
        player.Client = null;
        Free(player);
    }

    public void Free(LocalPlayer player) => Freed?.Invoke(player);

    /// <summary>Registers the handler of a request, unless the request has one.</summary>
    public void Answer(OpCode request, Action<LocalPlayer, MsgObject> answer) => answers.TryAdd(request, answer);

    /// <summary>Handles a client's request; false when no part of the lobby has registered a handler for it.</summary>
    public bool Handle(LocalPlayer player, MsgObject message)
    {
        if (!answers.TryGetValue(message.msgID, out var answer)) return false;
        answer(player, message);
        return true;
    }

    public void End(LocalPlayer player, MatchReport report) => MatchOver?.Invoke(player, report);

    /// <summary>Schedules the writing of changed player records. Has to be called after each change of one.</summary>
    public void Save() => store.Changed();

    public void Update(double seconds)
    {
        foreach (Desk desk in desks) desk.CallSafely(static (desk, seconds) => desk.Update(seconds), seconds);
        if (day != Today)
        {
            day = Today;
            foreach (LocalPlayer player in players.Values)
                if (player.IsHere) DayBegan?.Invoke(player);
        }
        store.Update(seconds);
        WarnOfFullDisk();
    }

    /// <summary>Tells each player once that progress cannot be saved, as soon as they are in the lobby.</summary>
    void WarnOfFullDisk()
    {
        if (!IsBehind) warned.Clear();
        else
        {
            foreach (LocalPlayer player in players.Values)
                if (player.State == PlayerState.InLobby && warned.Add(player)) player.Refuse(Refusal.NotSaved);
        }
    }

    /// <summary>Writes all changed player records at once.</summary>
    public void Close() => store.Write();
}
