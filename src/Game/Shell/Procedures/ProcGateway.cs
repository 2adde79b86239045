using DravGame.Framework;
using Kessbar;

namespace DravGame;

/// <summary>Takes over the server that was chosen on the entrance screen.</summary>
public sealed class ProcGateway() : Proc(E_ProcType.PROC_GATEWAY)
{
    /// <summary>Asks the game server for a session that can be traced.</summary>
    public static bool sDebugFlag;

    /// <summary>For scripts; the client fetches nothing through it.</summary>
    public readonly WWWRequest wwwRequest = new();

    public override void Begin()
    {
        MainLoop loop = MainLoop.Instance!;
        if (AppConst.SocketIP.IndexOf(':') is var colon and > 0)
        {
            loop.VersionConfig.IP = AppConst.SocketIP[..colon];
            loop.VersionConfig.Port = AppConst.SocketIP[(colon + 1)..];
            loop.VersionConfig.ServerID = "0";
        }
        loop.ChangeProcState(E_ProcType.PROC_LOGIN);
        LoginController.Screen?.FreeEnter();
    }
}
