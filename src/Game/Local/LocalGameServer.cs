using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text.Json;
using DravNet;

namespace DravGame;

/// <summary>
/// Stands in for the game server: lets the players of this machine in, answers their lobbies, and brings those together who look
/// for a match. It keeps nothing but names.
/// </summary>
sealed class LocalGameServer : IDisposable
{
    const int MostClients = 256, LongestName = 32, PlayerNames = 300;

    /// <summary>Grants a match without a server.</summary>
    const int OfflineMatch = 20001;

    /// <summary>Another client has signed in with the account; the account is not known.</summary>
    const int TakenOver = 11, Refused = 12;

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly List<GameClient> clients = [];
    readonly Dictionary<string, LocalPlayer> players = [];
    readonly Dictionary<string, string> names;
    readonly string file;

    public LocalGameServer(RUDPListener lines, string folder)
    {
        Matches = new MatchMaker(lines);
        file = Path.Combine(folder, "players.json");
        names = ReadNames(file);
        listener.Start();
    }

    public MatchMaker Matches { get; }
    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>Whether an account is in use, and that is its proof.</summary>
    public Func<string, string, bool> IsKnown { get; set; } = static (_, _) => false;

    public void Update(double seconds)
    {
        while (listener.Pending())
        {
            Socket line = listener.AcceptSocket();
            (line.Blocking, line.NoDelay) = (false, true);
            if (clients.Count < MostClients) clients.Add(new GameClient(line));
            else line.Dispose();
        }
        for (int i = clients.Count - 1; i >= 0; i--)
        {
            GameClient client = clients[i];
            if (client.Update(message => Take(client, message))) continue;
            if (client.Player?.Client == client) client.Player.Client = null;
            clients.RemoveAt(i);
            client.Dispose();
        }
        Matches.Update(seconds);
    }

    public void Dispose()
    {
        listener.Dispose();
        clients.ForEach(static client => client.Dispose());
    }

    void Take(GameClient client, MsgObject message)
    {
        using (message)
        {
            try { Handle(client, message); }
            catch (Exception failure) { MDebug.LogWarning($"A client sent a damaged {message.msgID}: {failure.Message}"); }
        }
    }

    void Handle(GameClient client, MsgObject message)
    {
        switch (message.msgID)
        {
            case OpCode.REQ_ACCOUNT_LOGIN_TOS:
                if (LetIn(client, ProtoUtil.DeserializeProto<account_login_tos>(message).platform_info)) client.Send(OpCode.REP_ACCOUNT_LOGIN_TOC, new account_login_toc { role = client.Player!.Role });
                return;
            case OpCode.REQ_RECONNECT_TOS:
                bool isBack = LetIn(client, ProtoUtil.DeserializeProto<reconnect_tos>(message).platform_info);
                client.Send(OpCode.REP_RECONNECT_TOC, new reconnect_toc { result = isBack, player = client.Player?.Role, battle_state = client.Player?.Match?.IsPlayed == true });
                return;
            case OpCode.REQ_HEART_TOS:
                client.Send(OpCode.REP_HEART_TOC, new heart_toc
                {
                    timestamp = ProtoUtil.DeserializeProto<heart_tos>(message).timestamp,
                    server_time = (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds(),
                });
                return;
        }
        // Before the log-in nothing else counts.
        if (client.Player is not { } player || player.Client != client) return;
        switch (message.msgID)
        {
            case OpCode.REQ_CREATE_ROLE_TOS:
                Name(player, ProtoUtil.DeserializeProto<create_role_tos>(message).name ?? "");
                client.Send(OpCode.REP_CREATE_ROLE_TOC, new create_role_toc { role = player.Role! });
                break;
            case OpCode.REQ_ENTER_GAME_TOS: client.Send(OpCode.REP_ENTER_GAME_TOC, new enter_game_toc()); break;
            case OpCode.REQ_PLAYER_LOGOUT_TOS: client.Send(OpCode.REP_PLAYER_LOGOUT_TOC, new player_logout_toc()); break;
            case OpCode.REQ_GET_ATTR_LIST_TOS: client.Send(OpCode.REP_GET_ATTR_LIST_TOC, new get_attr_list_toc()); break;
            case OpCode.REQ_GET_FRIEND_LIST_TOS: client.Send(OpCode.REP_GET_FRIEND_LIST_TOC, new get_friend_list_toc()); break;
            case OpCode.REQ_GET_MAIL_LIST_TOS: client.Send(OpCode.REP_GET_MAIL_LIST_TOC, new get_mail_list_toc()); break;
            case OpCode.REQ_GET_TASK_LIST_TOS: client.Send(OpCode.REP_GET_TASK_LIST_TOC, new get_task_list_toc()); break;
            case OpCode.REQ_GET_BAG_TOS: client.Send(OpCode.REP_GET_BAG_TOC, new get_bag_toc()); break;
            case OpCode.REQ_GET_BATTLE_STATISTICS_TOS: client.Send(OpCode.REP_GET_BATTLE_STATISTICS_TOC, new get_battle_statistics_toc()); break;
            case OpCode.REQ_GET_BATTLE_LOG_TOS: client.Send(OpCode.REP_GET_BATTLE_LOG_TOC, new get_battle_log_toc()); break;
            case OpCode.REQ_GET_STORE_TOS: client.Send(OpCode.REP_GET_STORE_TOC, new get_store_toc()); break;
            case OpCode.REQ_GET_FREE_CHARACTER_TOS: client.Send(OpCode.REP_GET_FREE_CHARACTER_TOC, new get_free_character_toc()); break;
            case OpCode.REQ_CLIENT_EVENT_TOS when ProtoUtil.DeserializeProto<client_event_tos>(message).event_id == OfflineMatch:
                client.Send(OpCode.REP_CLIENT_EVENT_TOC, new client_event_toc { event_id = OfflineMatch });
                break;
            default: Matches.Handle(player, message); break;
        }
    }

    /// <summary>Whoever held the account before is told, and let go.</summary>
    bool LetIn(GameClient client, pb_platform_info? who)
    {
        string account = who?.app_uid ?? "";
        if (!IsKnown(account, who?.token ?? ""))
        {
            client.Send(OpCode.REP_ERROR_CODE_TOC, new error_code_toc { code = Refused });
            return false;
        }
        if (!players.TryGetValue(account, out LocalPlayer? player))
            players[account] = player = new LocalPlayer(int.Parse(account)) { Name = names.GetValueOrDefault(account, "") };
        if (player.Client is { } former && former != client) former.Send(OpCode.REP_ERROR_CODE_TOC, new error_code_toc { code = TakenOver });
        (player.Client, client.Player) = (client, player);
        // Nobody is asked for a name before the first match.
        if (player.Name == "") Name(player, StringMgr.GetStrByID(eStringTypeEnum.PlayerName, RandomNumberGenerator.GetInt32(1, PlayerNames + 1)));
        return true;
    }

    void Name(LocalPlayer player, string name)
    {
        player.Name = names[player.Id.ToString()] = name.Length is 0 or > LongestName ? "Player " + player.Id : name;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, JsonSerializer.Serialize(names));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            MDebug.LogWarning("The players' names are not kept: " + failure.Message);
        }
    }

    static Dictionary<string, string> ReadNames(string file)
    {
        try { return JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file)) ?? []; }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or JsonException) { return []; }
    }
}
