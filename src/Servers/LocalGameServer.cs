using System;
using System.Collections.Generic;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using DravNet;

namespace DravGame;

/// <summary>The game server of this machine: logs clients in, answers the requests of the lobby, and brings players together who search for a match.</summary>
sealed class LocalGameServer : IDisposable
{
    const int MostClients = 256;

    /// <summary>Greatest number of new connections that are accepted in one update. A flood of them must not block the server.</summary>
    const int MostNewcomers = 32;

    /// <summary>Seconds for which a connection may stay open without a log-in. Otherwise idle ones could keep all other clients out.</summary>
    const double LoginTime = 60;

    /// <summary>Error code for a client whose account was taken over by another client.</summary>
    const int TakenOver = 11;

    /// <summary>Error code for a client whose account is unknown, or whose token is wrong.</summary>
    const int Refused = 12;

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly List<GameClient> clients = [];
    readonly LocalLobby lobby;
    readonly BattleJournals journals;

    public LocalGameServer(RUDPListener lines, string folder)
    {
        listener.Start();
        lobby = new LocalLobby(folder);
        journals = new BattleJournals(folder, Port);
        Matches = new MatchMaker(lines, lobby, journals);
        _ = new WatchDesk(lobby, Matches);
    }

    public MatchMaker Matches { get; }
    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>Finds the lease of a window by account and token; null when the account is not in use, or the token is wrong.</summary>
    public Func<string, string, WindowLease?> FindWindow { get; set; } = static (_, _) => null;

    public void Update(double seconds)
    {
        for (int i = 0; i < MostNewcomers && listener.Pending(); i++)
        {
            try { Admit(listener.AcceptSocket()); }
            // On Windows and macOS accepting a connection fails when the client has closed it already.
            catch (SocketException) { }
        }
        // Clients are updated in the order in which they have connected: of several log-ins of one player the last one counts.
        for (int i = 0; i < clients.Count;)
        {
            GameClient client = clients[i];
            client.Nameless = client.IsStranger ? client.Nameless + seconds : 0;
            if (client.Update(seconds, message => Take(client, message)) && client.Nameless < LoginTime)
            {
                i++;
                continue;
            }
            if (!client.IsStranger) client.Player!.Client = null;
            clients.RemoveAt(i);
            client.Dispose();
        }
        Matches.Update(seconds);
        lobby.Update(seconds);
    }

    public void Dispose()
    {
        listener.Dispose();
        clients.ForEach(static client => client.Dispose());
        lobby.Close();
    }

    void Admit(Socket line)
    {
        (line.Blocking, line.NoDelay) = (false, true);
        if (clients.Count >= MostClients) DropOldestStranger();
        if (clients.Count < MostClients) clients.Add(new GameClient(line));
        else line.Dispose();
    }

    /// <summary>Closes the oldest connection without a log-in, to make room for a new client.</summary>
    void DropOldestStranger()
    {
        if (clients.Find(static client => client.IsStranger) is not { } stranger) return;
        clients.Remove(stranger);
        stranger.Dispose();
    }

    void Take(GameClient client, MsgObject message)
    {
        using (message)
        {
            try { Handle(client, message); }
            catch (Exception failure)
            {
                string? place = failure.StackTrace?.Split('\n').FirstOrDefault(static line => line.Contains(".cs:"))?.Trim();
                MDebug.LogWarning($"An error occurred while handling {message.msgID}: {failure.Message} {place}");
            }
        }
    }

    void Handle(GameClient client, MsgObject message)
    {
        switch (message.msgID)
        {
            case OpCode.REQ_ACCOUNT_LOGIN_TOS:
                if (!LetIn(client, ProtoUtil.DeserializeProto<account_login_tos>(message).platform_info)) return;
                lobby.Greet(client.Player!);
                client.Send(OpCode.REP_ACCOUNT_LOGIN_TOC, new account_login_toc { role = client.Player!.Role });
                return;
            case OpCode.REQ_RECONNECT_TOS:
                bool isBack = LetIn(client, ProtoUtil.DeserializeProto<reconnect_tos>(message).platform_info);
                client.Send(OpCode.REP_RECONNECT_TOC, isBack ? StandingOf(client.Player!) : new reconnect_toc());
                if (isBack) client.Player!.Match?.Resume(client.Player);
                return;
            case OpCode.REQ_HEART_TOS:
                client.Send(OpCode.REP_HEART_TOC, new heart_toc
                {
                    timestamp = ProtoUtil.DeserializeProto<heart_tos>(message).timestamp,
                    server_time = (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds(),
                });
                return;
            case OpCode.REQ_CONNECT_CRASH_REPORT_SERVER_TOS:
                client.Journal = journals.Open(ProtoUtil.DeserializeProto<connect_crash_report_server_tos>(message));
                return;
            case OpCode.REQ_BATTLE_CRASH_TOS when client.Journal is { } journal:
                journals.Take(journal, ProtoUtil.DeserializeProto<battle_crash_tos>(message));
                return;
        }
        // Messages about the lobby and about matches need a player who is logged in.
        if (client.IsStranger || client.Player is not { } player) return;
        // A player without a name can only choose one: other players could not find them.
        if (player.Name == "" && message.msgID is not (OpCode.REQ_CREATE_ROLE_TOS or OpCode.REQ_PLAYER_LOGOUT_TOS)) return;
        if (!lobby.Handle(player, message)) Matches.Handle(player, message);
    }

    reconnect_toc StandingOf(LocalPlayer player) => new()
    {
        result = true,
        player = player.Role,
        team = player.Company?.Info,
        room = player.Room?.Info,
        match_state = player.Match is { IsSearching: true } ? (int)MatchMaker.KindOf(player) : 0,
        battle_state = player.Match?.HasBegun == true || Matches.Matches.Any(match => match.IsWatchedBy(player)),
    };

    /// <summary>Logs the client in. Another client that uses the account gets an error, and loses it.</summary>
    bool LetIn(GameClient client, pb_platform_info? who)
    {
        string account = who?.app_uid ?? "";
        if (FindWindow(account, who?.token ?? "") is not { } window)
        {
            client.Send(OpCode.REP_ERROR_CODE_TOC, new error_code_toc { code = Refused });
            return false;
        }
        LocalPlayer player = lobby.Enter(long.Parse(account), window);
        // The client may have been logged in with another account before.
        if (!client.IsStranger) client.Player!.Client = null;
        if (player.Client is { } former && former != client) former.Send(OpCode.REP_ERROR_CODE_TOC, new error_code_toc { code = TakenOver });
        (player.Client, client.Player) = (client, player);
        return true;
    }
}
