using DravGame.Framework;
using Kessbar;

namespace DravGame;

/// <summary>Stores the server that was chosen on the entrance screen, and goes on to the log-in.</summary>
public sealed class ProcGateway() : Proc(E_ProcType.PROC_GATEWAY)
{
    /// <summary>Whether to ask the game server for a session in debug mode.</summary>
    public static bool sDebugFlag;

    /// <summary>Web request for scripts; the client does not use it.</summary>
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
