using System;
using System.Collections.Generic;
using Assets.Scripts.AssetsExt;
using DravGame.Framework;

namespace Assets.Scripts.AssetsExt
{
    /// <summary>A game server as the list has it.</summary>
    public struct ServerInfo()
    {
        public int Id, Port, State;
        public string Ip = "", Name = "";

        /// <summary>0 full, 1 free, 2 closed for repairs.</summary>
        public int Payload;

        /// <summary>When the account was last there.</summary>
        public int last_timestamp;
    }

    public sealed class ServerInfos
    {
        public int total_server_count;
        public List<ServerInfo> registered_server_list = [], recommend_server_list = [], server_list = [];
    }

    public sealed class ServerInfoRep
    {
        public int ret;
        public ServerInfos? info;
    }
}

namespace DravGame
{
    /// <summary>Which game servers there are, and which one the player goes to. Here it is the one of this machine.</summary>
    public sealed class ServerListModule : Singleton<ServerListModule>
    {
        static readonly ServerInfo own = new() { Id = 1, Ip = "127.0.0.1", Port = 9911, Name = "Meadow 1", Payload = 1 };

        public int ServerCount => 1;

        public void StartGetServerList(Action<ServerInfoRep>? successAction, Action<int>? failAction) =>
            successAction?.Invoke(new ServerInfoRep { info = new ServerInfos { total_server_count = 1, recommend_server_list = [own], server_list = [own] } });

        public ServerInfo GetSelectServerInfo() => own;
        public void SelectServer(int id) => MessageManager.DispatchMessage(MessageLocal.SelectServer);
    }
}
