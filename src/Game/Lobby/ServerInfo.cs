using System.Collections.Generic;

namespace Assets.Scripts.AssetsExt;

// Under the names that the gateway's answer uses, and scripts too.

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

    /// <summary>On which the account has a role; those that are recommended; one page of all.</summary>
    public List<ServerInfo> registered_server_list = [], recommend_server_list = [], server_list = [];
}

public sealed class ServerInfoRep
{
    /// <summary>0 for success.</summary>
    public int ret;

    public ServerInfos? info;
}

/// <summary>An entry of the list as scripts show it.</summary>
public sealed class ServerInfoForLua
{
    public ServerInfo info;

    /// <summary>1 for the server of the last log-in, 2 for a recommended one.</summary>
    public int flag;
}
