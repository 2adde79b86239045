using System;
using DravGame;
using DravGame.Framework;
using Assets.Scripts.AssetsExt;

namespace DravNet;

// How the session with the game server begins, and how it goes on after the line broke.
public partial class NetManager
{
    const float FirstRetry = 0.1f, RetryInterval = 5;
    const int MostRetries = GameConst.TcpMaxReconnectTimes, LostTip = 106, FailedTip = 206, FailedTitle = 1101;

    DelayedCall? retry;

    /// <summary>The question while the line is lost; it closes when the session goes on. On the entrance screen there is none yet.</summary>
    PopupQuestion? lineIsLost;

    int retryTimes;

    static E_ProcType? Procedure => MainLoop.Instance?.ctrl.CurrProcType;
    static bool IsIn(string state) => GameStateRoot.Instance.CurrentState == state;

    /// <summary>The player connects again from the entrance screen. Once the lobby is being loaded, the client reconnects by itself.</summary>
    static bool IsSigningIn => IsIn(GameStateRoot.LoginState) && Procedure != E_ProcType.PROC_GAME;

    /// <summary>The first message on every new link says who this is.</summary>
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

    /// <summary>Only now a try has led to anything: whoever takes the link may drop it at once.</summary>
    void OnTcpAnswered()
    {
        StopReconnect();
        DravUIManager.Instance.CloseNetLoadingPanel();
    }

    /// <summary>On the entrance screen the next press opens a new link. So it matters only to whoever waits.</summary>
    void OnTcpLost()
    {
        if (!IsSigningIn) StartReconnect();
        else if (gameServer.IsAwaited) ShowFailure("");
    }

    /// <summary>The server says something now and then, but no word about the log-in. The next press opens a new link.</summary>
    public static void GiveUpSigningIn()
    {
        if (instance.Live() is not { } net || !IsSigningIn) return;
        net.gameServer.Close();
        // Else the player reads it when the end of the link is told.
        if (!net.gameServer.IsAwaited) net.ShowFailure("");
    }

    /// <summary>The tries go on. A battle does, too, with its own server.</summary>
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

    /// <summary>During a battle it never gives up.</summary>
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

    /// <summary>Whoever comes back to the game finds both links anew: the old ones may have died unseen.</summary>
    void OnFocus(bool hasFocus)
    {
        if (!hasFocus) return;
        if (udp.GetSessionID() != 0 && Lockstep.Instance.ServerInfo is { } battle) udp.Connect(battle.ip, battle.port, (uint)battle.sessionid);
        if (gameServer.IsConnected() || Procedure != E_ProcType.PROC_GAME || Session.MainSocketPlayer is null) return;
        StopReconnect();
        StartReconnect();
    }

    /// <summary>Whom the account service has signed in, and with what device.</summary>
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

    /// <param name="leads">To the log-out, when the player has read it.</param>
    static PopupQuestion Ask(string title, string text, bool leads)
    {
        DravUIManager.Instance.CloseNetLoadingPanel();
        LoginController.Screen?.UnlockEnter();
        Action? logout = leads ? static () => MainLoop.Instance?.ChangeProcState(E_ProcType.PROC_LOGOUT) : null;
        return DravUIManager.Instance.OpenPopupPanelBase(title, text, logout, leadsOut: leads);
    }
}
