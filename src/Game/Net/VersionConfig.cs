using System.Collections.Generic;

namespace DravNet;

/// <summary>The chosen game server, and the account that signs in there.</summary>
public sealed class VersionConfig
{
    public string IP { get; set; } = "";
    public string Port { get; set; } = "";
    public List<int> AuthKey { get; set; } = [];
    public string Notice { get; set; } = "";

    /// <summary>Id of the account that signs in at the game server.</summary>
    public string AppUid { get; set; } = "";

    public string ServerID { get; set; } = "";
}
