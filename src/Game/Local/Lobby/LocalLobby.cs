using System;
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

    public LocalLobby(string folder)
    {
        store = new PlayerStore(folder);
        foreach (long id in store.Records.Keys) players[id] = new LocalPlayer(id, store.Of(id));
        // Who answers a subject of its own adds a line. The rest has lists without entries.
        var mail = new MailDesk(this);
        Rooms = new RoomDesk(this);
        desks =
        [
            new RoleDesk(this),
            new RewardDesk(this),
            mail,
            new FriendDesk(this, mail),
            Rooms,
            new TeamDesk(this, Rooms),
            new HistoryDesk(this),
            new ChatDesk(this),
            new LessonDesk(this),
            new EmptyDesk(this),
        ];
    }

    /// <summary>Everybody who was ever here.</summary>
    public IReadOnlyCollection<LocalPlayer> Players => players.Values;

    public RoomDesk Rooms { get; }

    /// <summary>Somebody has signed in with a client that was opened anew.</summary>
    public event Action<LocalPlayer>? Entered;

    /// <summary>The player has played to the end, and gets the answer of the match next.</summary>
    public event Action<LocalPlayer, MatchReport>? MatchOver;

    public LocalPlayer? Find(long id) => players.GetValueOrDefault(id);

    public LocalPlayer Enter(long id)
    {
        if (!players.TryGetValue(id, out LocalPlayer? player)) players[id] = player = new LocalPlayer(id, store.Of(id));
        return player;
    }

    public void Greet(LocalPlayer player) => Entered?.Invoke(player);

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
        foreach (Desk desk in desks) desk.Update(seconds);
        store.Update(seconds);
    }

    /// <summary>What waits to be kept is kept now.</summary>
    public void Close() => store.Write();
}
