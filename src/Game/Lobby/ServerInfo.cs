using System.Collections.Generic;

namespace Assets.Scripts.AssetsExt;

// The fields of the types in this file must keep their names: the gateway's answer and scripts use them.

/// <summary>A game server in the gateway's list.</summary>
public struct ServerInfo()
{
    public int Id, Port, State;
    public string Ip = "", Name = "";

    /// <summary>Load of the server. 0: full, 1: free, 2: closed for repairs.</summary>
    public int Payload;

    /// <summary>Time of the account's last log-in on the server, as a number that grows with time; negative for never.</summary>
    public int last_timestamp;
}

public sealed class ServerInfos
{
    public int total_server_count;

    /// <summary>Servers on which the account is registered.</summary>
    public List<ServerInfo> registered_server_list = [];

    /// <summary>Servers that the gateway recommends.</summary>
    public List<ServerInfo> recommend_server_list = [];

    /// <summary>One page of the list of all servers.</summary>
    public List<ServerInfo> server_list = [];
}

public sealed class ServerInfoRep
{
    /// <summary>Result of the request for the server list; 0 for success.</summary>
    public int ret;

    public ServerInfos? info;
}

/// <summary>A game server as scripts show it in the list of servers.</summary>
public sealed class ServerInfoForLua
{
    public ServerInfo info;

    /// <summary>Mark of the server in the list of servers. 1: server of the last log-in, 2: recommended, 0: no mark.</summary>
    public int flag;
}
