using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using DravNet;

namespace DravGame;

/// <summary>
/// The lobby of this machine's game server: its players, here or away, what is kept of them, and the desks that answer them.
/// </summary>
sealed class LocalLobby
{
    readonly Dictionary<OpCode, Action<LocalPlayer, MsgObject>> answers = [];
    readonly Dictionary<long, LocalPlayer> players = [];
    readonly PlayerStore store;
    readonly Desk[] desks;

    /// <summary>Whose clients do not know yet with whom they are.</summary>
    readonly HashSet<LocalPlayer> newcomers = [];

    int day;

    public LocalLobby(string folder)
    {
        store = new PlayerStore(folder);
        day = Today;
        foreach (var (id, record) in store.Records)
        {
            players[id] = new LocalPlayer(id, record);
            if (record.Name != "") Roles[id] = true;
        }
        // Who answers a subject of its own adds a line. The rest has lists without entries.
        var bag = new BagDesk(this);
        var rewards = new RewardDesk(this, bag);
        var heroes = new HeroDesk(this);
        var lessons = new LessonDesk(this, rewards);
        var attributes = new AttributeDesk(this);
        var mail = new MailDesk(this);
        Rooms = new RoomDesk(this);
        desks =
        [
            new RoleDesk(this),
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

    /// <summary>Everybody who was ever here.</summary>
    public IReadOnlyCollection<LocalPlayer> Players => players.Values;

    /// <summary>The accounts that have a named player. Concurrent, because the gateway reads it on its own threads.</summary>
    public ConcurrentDictionary<long, bool> Roles { get; } = new();

    public RoomDesk Rooms { get; }

    /// <summary>Somebody has signed out or goes elsewhere: they are in no team and no room, and look for no match.</summary>
    public event Action<LocalPlayer>? Freed;

    /// <summary>Somebody has signed in with a client that was opened anew. Team and room have kept their places.</summary>
    public event Action<LocalPlayer>? Entered;

    /// <summary>The player has played to the end, and gets the answer of the match next.</summary>
    public event Action<LocalPlayer, MatchReport>? MatchOver;

    /// <summary>For each player who is here. Also for those who come later in the day their desks look at <see cref="Today"/>.</summary>
    public event Action<LocalPlayer>? DayBegan;

    public TimeProvider Time { get; set; } = TimeProvider.System;

    /// <summary>The day of this machine, by number.</summary>
    public int Today => DateOnly.FromDateTime(Time.GetLocalNow().DateTime).DayNumber;

    public LocalPlayer? Find(long id) => players.GetValueOrDefault(id);

    public LocalPlayer Enter(long id)
    {
        if (!players.TryGetValue(id, out LocalPlayer? player)) players[id] = player = new LocalPlayer(id, store.Of(id));
        return player;
    }

    public void Greet(LocalPlayer player)
    {
        newcomers.Add(player);
        Entered?.Invoke(player);
    }

    /// <summary>The player's lobby is open. After a crash it shows the team or the room again.</summary>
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

    /// <summary>The first to ask for a request gets it.</summary>
    public void Answer(OpCode request, Action<LocalPlayer, MsgObject> answer) => answers.TryAdd(request, answer);

    /// <summary>False when no desk knows the request.</summary>
    public bool Handle(LocalPlayer player, MsgObject message)
    {
        if (!answers.TryGetValue(message.msgID, out var answer)) return false;
        answer(player, message);
        return true;
    }

    public void End(LocalPlayer player, MatchReport report) => MatchOver?.Invoke(player, report);

    /// <summary>After any change of a record.</summary>
    public void Save() => store.Changed();

    public void Update(double seconds)
    {
        foreach (Desk desk in desks) desk.Tell(static (desk, seconds) => desk.Update(seconds), seconds);
        if (day != Today)
        {
            day = Today;
            foreach (LocalPlayer player in players.Values)
                if (player.IsHere) DayBegan?.Invoke(player);
        }
        store.Update(seconds);
    }

    /// <summary>What waits to be kept is kept now.</summary>
    public void Close() => store.Write();
}
