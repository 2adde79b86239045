using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using DravNet;

namespace DravGame;

/// <summary>
/// The lobby of this machine's game server: all players, connected or away, their stored records, and the desks that answer requests.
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

    /// <summary>Players who have read that their progress cannot be saved now.</summary>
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
        // Each desk registers the requests that it answers. The first one to register a request gets it.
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

    /// <summary>Each player who has a name, with <see cref="PlayerRecord.Proof"/>. Concurrent, because the gateway reads it on its own threads.</summary>
    public ConcurrentDictionary<long, string> Named { get; } = new();

    /// <summary>Changes are still to be written, and cannot be.</summary>
    public bool IsBehind => store.IsBehind;

    public RoomDesk Rooms { get; }

    /// <summary>A player has signed out, or joins something else: they have to leave their team and room, and stop searching.</summary>
    public event Action<LocalPlayer>? Freed;

    /// <summary>A player has logged in with a client that was started anew. They are still in their team or room.</summary>
    public event Action<LocalPlayer>? Entered;

    /// <summary>A player has finished a match. Handlers set the reward in the report; then the player is told.</summary>
    public event Action<LocalPlayer, MatchReport>? MatchOver;

    /// <summary>Raised at midnight for each connected player. For those who log in later, desks compare a stored day with <see cref="Today"/>.</summary>
    public event Action<LocalPlayer>? DayBegan;

    public TimeProvider Time { get; set; } = TimeProvider.System;

    /// <summary>The day of this machine, by number.</summary>
    public int Today => DateOnly.FromDateTime(Time.GetLocalNow().DateTime).DayNumber;

    public LocalPlayer? Find(long id) => players.GetValueOrDefault(id);

    /// <param name="lease">The window that the player sits at. It may bring a record that is newer than ours, from other servers.</param>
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

    /// <summary>The player's client has opened the lobby. After a crash it gets the team or the room that the player is still in.</summary>
    public void Remind(LocalPlayer player)
    {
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

    /// <summary>Registers the answer to a request, unless it has one.</summary>
    public void Answer(OpCode request, Action<LocalPlayer, MsgObject> answer) => answers.TryAdd(request, answer);

    /// <summary>False when no desk knows the request.</summary>
    public bool Handle(LocalPlayer player, MsgObject message)
    {
        if (!answers.TryGetValue(message.msgID, out var answer)) return false;
        answer(player, message);
        return true;
    }

    public void End(LocalPlayer player, MatchReport report) => MatchOver?.Invoke(player, report);

    /// <summary>Has to be called after any change of a record.</summary>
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

    /// <summary>Once, and not in the middle of a match.</summary>
    void WarnOfFullDisk()
    {
        if (!IsBehind) warned.Clear();
        else
        {
            foreach (LocalPlayer player in players.Values)
                if (player.State == PlayerState.InLobby && warned.Add(player)) player.Refuse(Refusal.NotSaved);
        }
    }

    /// <summary>Writes what has changed.</summary>
    public void Close() => store.Write();
}
