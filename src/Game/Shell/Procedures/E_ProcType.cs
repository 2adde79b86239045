namespace DravGame;

/// <summary>The procedures of the client, from start to log-out.</summary>
public enum E_ProcType
{
    PROC_START,
    PROC_NOUPDATE,
    PROC_UPDATE,
    PROC_INITIALIZE,
    PROC_SDK,
    PROC_GATEWAY,
    PROC_LOGIN,
    PROC_GAME,
    PROC_LOGOUT,
}
