using System;
using DravGame;
using Kessbar;

namespace DravNet;

// Sends requests of the lobby to the game server, for the client and its scripts.
public partial class NetManager
{
    public void sendHeart() => Send(OpCode.REQ_HEART_TOS, new heart_tos { timestamp = DateTime.Now.ToBinary() });
    public void sendCreateRole(string name, int facelook) => Send(OpCode.REQ_CREATE_ROLE_TOS, new create_role_tos { name = name, facelook = facelook });
    public void sendEnterGame() => Send(OpCode.REQ_ENTER_GAME_TOS, new enter_game_tos());
    public void sendSyncAttr() => Send(OpCode.REQ_GET_ATTR_LIST_TOS, new get_attr_list_tos());
    public void sendChangeMapId(int map) => Send(OpCode.REQ_CHANGE_ROOM_MAP_TOS, new change_room_map_tos { map_id = map });
    public void sendChooseFaction(int faction, int slot) => Send(OpCode.REQ_CHOOSE_FACTION_TOS, new choose_faction_tos { faction = faction, slot = slot });
    public void sendBecomeAudience() => Send(OpCode.REQ_BECOME_AUDIENCE_TOS, new become_audience_tos());
    public void sendLeaveRoom() => Send(OpCode.REQ_LEAVE_ROOM_TOS, new leave_room_tos());
    public void sendDismissRoom() => Send(OpCode.REQ_DISMISS_ROOM_TOS, new dismiss_room_tos());

    /// <param name="mode">1 if the players in neighbouring seats play in pairs, else 0.</param>
    /// <param name="count">Sent only in mode 1. This client always passes 0, and the servers of this machine ignore it.</param>
    public void sendStartTournament(int mode, int count) =>
        Send(OpCode.REQ_START_TOURNAMENT_TOS, mode == 1 ? new start_tournament_tos { flag = mode, v1 = count } : new start_tournament_tos { flag = mode });

    public void sendSaveTalentSheetToS(int hero, int sheet, string name, int talent1, int talent2, int talent3, int talent4) =>
        Send(OpCode.REQ_SAVE_TALENT_SHEET_TOS, new save_talent_sheet_tos
        {
            character_id = hero,
            index = sheet,
            name = name,
            talent = new pb_character_talent { talent1 = talent1, talent2 = talent2, talent3 = talent3, talent4 = talent4 },
        });

    public void GetFriendList() => Send(OpCode.REQ_GET_FRIEND_LIST_TOS, new get_friend_list_tos());
    public void AddFriend(long friend) => Send(OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = friend });
    public void ReplayFriendApply(long friend, bool agrees) =>
        Send(OpCode.REQ_REPLY_FRIEND_REQUEST_TOS, new reply_friend_request_tos { player_id = friend, is_agree = agrees });
    public void InviteFriendJoinTeam(long friend) => Send(OpCode.REQ_INVITE_FRIEND_JOIN_TEAM_TOS, new invite_friend_join_team_tos { player_id = friend });
    public void SendChatInfo(int channel, string text) => Send(OpCode.REQ_CHAT_MESSAGE_TOS, new chat_message_tos { channel = channel, message = text });

    /// <summary>Reports the loading progress of this client in percent, which the other players see.</summary>
    public static void SendTeamLoadingProgress(int progress) => Send(OpCode.REQ_BATTLE_LOADING_TOS, new battle_loading_tos { rate_of_progress = progress });

    public void SendReqFreeCharacters() => Send(OpCode.REQ_GET_FREE_CHARACTER_TOS, new get_free_character_tos());
    public void SendSelectSkin(int hero, int skin) =>
        Send(OpCode.REQ_SELECT_CHARACTER_SKIN_TOS, new select_character_skin_tos { character_id = hero, skin_id = skin });
    public void SendGetStoreInfo(int store) => Send(OpCode.REQ_GET_STORE_TOS, new get_store_tos { store_type = store });

    public void SendBugCommodity(int store, int commodity, int currency) =>
        Send(OpCode.REQ_BUY_COMMODITY_TOS, new buy_commodity_tos { store_type = store, commodity_id = commodity, currency_type = currency });

    public void SendCDKRewards(string code) => Send(OpCode.REQ_EXCHANGE_CDKEY_TOS, new exchange_cdkey_tos { cdkey = code });
    public void SendBuffList() => Send(OpCode.REQ_GET_BUFF_LIST_TOS, new get_buff_list_tos());

    /// <summary>Registers a function of a script for a message. Closes the panel that waits for the network, because the answer can arrive now.</summary>
    public void RegistTcpLuaMsg(OpCode id, string module, string func)
    {
        DravUIManager.Instance.CloseNetLoadingPanel();
        tcpDispatcher.RegistMsg(id, message => Util.CallMethod(module, func, [message]));
    }

    public void RegistUdpLuaMsg(OpCode id, string module, string func) =>
        udpDispatcher.RegistMsg(id, message => Util.CallMethod(module, func, [message]));

    public void UnregistTcpLuaMsg(OpCode id, MsgDispatcher.MsgCallback? func = null) => tcpDispatcher.UnregistMsg(id, func);
    public void UnregistUdpLuaMsg(OpCode id, MsgDispatcher.MsgCallback? func = null) => udpDispatcher.UnregistMsg(id, func);

    /// <summary>Fetches a JSON document, and passes it to a function of a script.</summary>
    public void StartHttpCoroutine(string module, string callback, string url)
    {
        if (MainLoop.Instance?.Object.Add<LuaNetCoroutine>() is not { } request) return;
        request.SetHttp(url);
        request.CreateCoroutine(module, callback);
    }

    public void sendTcpMsg(OpCode id, ByteBuffer buffer) => TcpSend(id, buffer.ToBytes());
    public void sendUdpMsg(OpCode id, ByteBuffer buffer) => UdpSend(id, buffer.ToBytes(), true);

    /// <summary>Sends measurements of this machine to the developers.</summary>
    public void sendMatchineTest(string info) =>
        Send(OpCode.REQ_MACHINE_TEST_TOS, new machine_test_tos { machine = Deployment.Current.MachineTag, info = info });

    static void Send<T>(OpCode id, T record) => TcpSend(id, ProtoUtil.SerializeProto(record));
}
