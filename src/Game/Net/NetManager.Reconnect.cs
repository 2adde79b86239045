using System;
using DravGame;
using DravGame.Framework;
using Assets.Scripts.AssetsExt;

namespace DravNet;

// Opens the session with the game server, and reconnects after the connection was lost.
public partial class NetManager
{
    const float FirstRetry = 0.1f, RetryInterval = 5;
    const int MostRetries = GameConst.TcpMaxReconnectTimes, LostTip = 106, FailedTip = 206, FailedTitle = 1101;

    DelayedCall? retry;

    /// <summary>The pop-up about a lost connection; null when none is open. It is closed after a reconnection, and not used on the entrance screen.</summary>
    PopupQuestion? lineIsLost;

    int retryTimes;

    /// <summary>True from when the player has gone back to the entrance screen until the next attempt to log in.</summary>
    bool hasGoneBack;

    static E_ProcType? Procedure => MainLoop.Instance?.ctrl.CurrProcType;
    static bool IsIn(string state) => GameStateRoot.Instance.CurrentState == state;

    /// <summary>
    /// True on the entrance screen, where the player has to press a button to connect again. From the loading of the lobby on, the client reconnects by itself.
    /// </summary>
    static bool IsSigningIn => IsIn(GameStateRoot.LoginState) && Procedure != E_ProcType.PROC_GAME;

    /// <summary>Sends the first message on a new connection, which identifies the player.</summary>
    void OnTcpConnected()
    {
        if (Procedure == E_ProcType.PROC_LOGIN)
        {
            Send(OpCode.REQ_ACCOUNT_LOGIN_TOS, new account_login_tos
            {
                platform_info = CreatePlatformInfo(),
                device_info = ZolvUtils.GetDeviceInfo(),
                version = new pb_version { version = AssetsMgtConst.CurrentVersion, build = int.TryParse(AssetsMgtConst.BuildNum, out int build) ? build : 0 },
                debug = ProcGateway.sDebugFlag,
            });
            return;
        }
        Send(OpCode.REQ_RECONNECT_TOS, new reconnect_tos { platform_info = CreatePlatformInfo(), device_info = ZolvUtils.GetDeviceInfo() });
        MDebug.Log("REQ_RECONNECT_TOS");
        sendHeart();
    }

    /// <summary>
    /// Called when the server has answered on a new connection; ends the attempts to reconnect. An open connection alone is not enough, since the server may
    /// close it at once.
    /// </summary>
    void OnTcpAnswered()
    {
        StopReconnect();
        DravUIManager.Instance.CloseNetLoadingPanel();
    }

    /// <summary>
    /// Called when the connection was lost. Reconnects, except on the entrance screen: there the player is shown a failure if a request had no answer yet.
    /// </summary>
    void OnTcpLost()
    {
        if (!IsSigningIn) StartReconnect();
        else if (gameServer.IsAwaited && !hasGoneBack) ShowFailure("");
    }

    /// <summary>Closes the connection because the player goes back to the entrance screen, perhaps before the server has answered.</summary>
    public static void GoBackFromSigningIn()
    {
        if (instance.Live() is not { } net) return;
        net.hasGoneBack = true;
        net.gameServer.Close();
    }

    /// <summary>Closes the connection because the server does not answer the log-in. The player can try again from the entrance screen.</summary>
    public static void GiveUpSigningIn()
    {
        if (instance.Live() is not { } net || !IsSigningIn) return;
        net.gameServer.Close();
        // If a request still waits for its answer, OnTcpLost shows the failure as soon as the end of the connection is reported.
        if (!net.gameServer.IsAwaited) net.ShowFailure("");
    }

    /// <summary>
    /// Tells the player that the server does not answer, while the client goes on trying. A running match is not interrupted, because it has a server of its
    /// own.
    /// </summary>
    void OnTcpSilent()
    {
        if (!IsSigningIn && !IsIn(GameStateRoot.BattleState) && lineIsLost is null) ShowFailure("");
    }

    void OnTcpFailed(string failure)
    {
        if (retryTimes < MostRetries && !IsSigningIn)
        {
            StartReconnect();
            return;
        }
        ShowFailure(failure);
    }

    void ShowFailure(string failure)
    {
        string text = Tip(FailedTip) + "\n" + (failure == "" ? "" : failure + "\n");
        PopupQuestion told = Ask(StringMgr.GetStrByID(eStringTypeEnum.UI, FailedTitle), text, leads: !IsSigningIn);
        lineIsLost = told.LeadsOut ? told : null;
    }

    void StartReconnect()
    {
        if (IsSigningIn || retry is not null) return;
        retryTimes = 0;
        retry = Later(FirstRetry, RetryTcpConnection, RetryInterval);
    }

    void StopReconnect()
    {
        retryTimes = 0;
        retry?.Cancel();
        retry = null;
    }

    /// <summary>Tries to connect again. During a match there is no limit to the number of attempts.</summary>
    void RetryTcpConnection()
    {
        if (gameServer.IsConnected()) return;
        if (IsIn(GameStateRoot.BattleState)) retryTimes = 0;
        else if (++retryTimes > MostRetries)
        {
            lineIsLost = Ask("", Tip(LostTip), leads: true);
            StopReconnect();
            return;
        }
        if (gameServer.ConfirmListCount > 0) DravUIManager.Instance.OpenNetLoadingPanel();
        ServerInfo server = ServerListModule.Instance.GetSelectServerInfo();
        TcpConnect(server.Ip, server.Port);
    }

    /// <summary>
    /// Renews the connections to game and battle server when the player returns to the window: the old ones may have been lost without notice.
    /// </summary>
    void OnFocus(bool hasFocus)
    {
        if (!hasFocus) return;
        if (udp.GetSessionID() != 0 && Lockstep.Instance.ServerInfo is { } battle) udp.Connect(battle.ip, battle.port, (uint)battle.sessionid);
        if (gameServer.IsConnected() || Procedure != E_ProcType.PROC_GAME || Session.MainSocketPlayer is null) return;
        StopReconnect();
        StartReconnect();
    }

    /// <summary>Creates the record that describes the player's account and device to the game server.</summary>
    static pb_platform_info CreatePlatformInfo()
    {
        SDK sdk = SDK.Instance;
        sdk.QueryInfo(out string token, out string account, out string type);
        var info = new pb_platform_info { type = type, app_uid = account, platform = sdk.GetPlatformId() };
        if (!sdk.HasSDK()) return info;
        info.app_version = sdk.GetVersionName();
        info.android_id = sdk.GetAndroidID();
        info.channel_id = sdk.GetChannelID();
        info.device_model = sdk.GetDeviceModel();
        info.game_id = Deployment.Current.GameId;
        info.google_aid = sdk.GetGoogleAID();
        info.idfa = sdk.GetIDFA();
        info.open_id = sdk.currentUser.AppUID;
        info.os_type = sdk.GetOSType();
        info.os_version = sdk.GetOSVersion();
        info.pack_name = sdk.GetPackageName();
        info.token = token;
        info.app_id = sdk.GetAppID();
        return info;
    }

    static string Tip(int id) => StringMgr.GetStrByID(eStringTypeEnum.Tips, id);

    /// <param name="leads">Whether the player is logged out after reading the message.</param>
    static PopupQuestion Ask(string title, string text, bool leads)
    {
        DravUIManager.Instance.CloseNetLoadingPanel();
        LoginController.Screen?.UnlockEnter();
        Action? logout = leads ? static () => MainLoop.Instance?.ChangeProcState(E_ProcType.PROC_LOGOUT) : null;
        return DravUIManager.Instance.OpenPopupPanelBase(title, text, logout, leadsOut: leads);
    }
}
