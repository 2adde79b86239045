using System.Collections.Generic;
using System.Globalization;
using Assets.Scripts.AssetsExt;
using Engine.Platform;
using Engine.Running;

namespace DravGame;

/// <summary>Account service that gives the client a single interface to the accounts of many distribution channels. Deployment settings select it.</summary>
public sealed class OrbixSDK : PhoneSDK
{
    const string Package = "com.zendra.orbix.sdk.", Observer = "com.zolv.DRAV3.DravObserver", Device = Package + "Utils", Background = "bg.jpg";
    const int qrImage = 1002;

    static readonly Dictionary<string, EventType> events = new()
    {
        ["role_login"] = EventType.Event_ENTER_SERVER, ["role_create"] = EventType.Event_ROLE_CREATE,
        ["quit_server"] = EventType.Event_EXIT_SERVER, ["role_levelup"] = EventType.Event_LEVEL_UP,
    };

    readonly object SDKCallbackObject;

    public OrbixSDK() : base(Package + "OrbixSDK")
    {
        SDKCallbackObject = NativeClasses.New(Observer, new OrbixSDKCallback(this), CurrentActivity);
        object? observer = NativeClasses.Call<object>(SDKCallbackObject, "GetOrbixSDKObserver");
        Ask<object>("addObserver", observer);
        Loop.Ending += () => Try(() => Ask<object>("removeObserver", observer), null);
        Ask<object>("checkPermissions", CurrentActivity);
    }

    static Deployment Settings => Deployment.Current;

    /// <summary>True for the distribution channel with special rules: a fixed server in reports, no background at the log-in, a QR code.</summary>
    bool IsSpecial => Settings.OrbixChannel != "" && CheckChannel(Settings.OrbixChannel);

    public override void StartLogin()
    {
        SDKLoginFinish = false;
        Try(() => Ask<object>("startLogin", CurrentActivity, LoginLook()), null, "StartLogin error:");
    }

    public override void QuitLogin()
    {
        base.QuitLogin();
        isLoggedIn = false;
        MDebug.Log("QuitLogin ");
        Ask<object>("quitLogin", CurrentActivity, Built(Look("UIConfig")));
    }

    public override void ExitGame()
    {
        IsShowQuitDialog = true;
        if (IsExitValid()) Ask<object>("exit", CurrentActivity, LoginLook());
        else base.ExitGame();
    }

    public override void QueryCurrentUser()
    {
        if (Ask<object>("getCurrentUser") is not { } user)
        {
            MDebug.LogError("queryCurrentUser ret== null");
            return;
        }
        string Text(string method) => NativeClasses.Call<string>(user, method) ?? "";
        (this.user.AppUID, this.user.APPToken, this.user.LoginType, this.user.Name) =
            (Text("getId"), Text("getToken"), LoginType.TYPE_ORBIXSDK_LOGIN, Text("getUserName"));
    }

    public override void Report(string name, string token, string[] parameters)
    {
        if (DravNetworkManager.Instance.MainSocketPlayer is not { } player) return;
        if (IsSpecial) MDebug.Log($"Report name:{name} token:{token}");
        base.Report(name, token, parameters);
        if (name is null || !events.TryGetValue(name, out EventType kind)) return;
        ServerInfo server = IsSpecial ? new ServerInfo { Id = Settings.OrbixServerId, Name = Settings.OrbixServerName }
            : ServerListModule.Instance.GetSelectServerInfo();
        object info = NativeClasses.New(Package + "model.GameInfo$Builder");
        NativeClasses.Call<object>(info, "setRoleId", player.playerID.ToString(CultureInfo.InvariantCulture));
        NativeClasses.Call<object>(info, "setRoleName", player.playerName);
        NativeClasses.Call<object>(info, "setLevel", player.level);
        NativeClasses.Call<object>(info, "setBalanceUnit", "点券");
        NativeClasses.Call<object>(info, "setBalance", player.ticket);
        NativeClasses.Call<object>(info, "setServerId", (long)server.Id);
        NativeClasses.Call<object>(info, "setServerName", server.Name);
        Ask<object>("reportGameInfo", CurrentActivity, NativeClasses.CallStatic<object>(Package + "EventType", "valueOf", kind.ToString()), Built(info), null);
    }

    public override string GetDeiviceID() => Static(Device, "getSerialNumber", CurrentActivity);
    public override string GetAndroidID() => Static(Device, "getAndroidId", CurrentActivity);
    public override string GetDeviceModel() => Static(Device, "getDeviceModel");
    public override string GetOSVersion() => Static(Device, "getOSVersion");
    public override string GetVersionName() => Static(Device, "getVersionName", CurrentActivity);
    public override string GetChannelID() => Try(() => Ask<string>("getChannelID", CurrentActivity), "Error", "channel_id Error") ?? "";

    public override void QueryInfo(out string token, out string appUid, out string platform)
    {
        ResetUser();
        QueryCurrentUser();
        (token, appUid, platform) = (user.APPToken, user.AppUID, "orbixsdk");
    }

    public override void QueryIdentifiedInfo(out bool isIdentified, out bool isYoung) => (isIdentified, isYoung) = (false, true);
    public override void StartIdCertification() => Ask<object>("startAuthenticationInfo", CurrentActivity);
    public override bool isSetAuthenticationInfoValid() => Ask<bool>("isSetAuthenticationInfoValid");
    public override bool IsExitValid() => Ask<bool>("IsExitValid");
    public override bool IsExistBindInfo() => false;
    public override bool IsQuitLoginValid() => true;
    public override string GetPlatformId() => NativeClasses.Call<string>(CurrentActivity!, "GetChannelType") ?? "";
    public override string GetAppID() => Settings.OrbixAppId;
    public override int GetQRImageNum() => IsSpecial ? qrImage : 0;

    public override void OnLogout()
    {
        isLoggedIn = false;
        ResetUser();
    }

    /// <summary>Called when the player has closed the distribution channel's quit dialog without quitting.</summary>
    internal void OnExitFailed() => IsShowQuitDialog = false;

    object? LoginLook()
    {
        object look = Look("LoginConfig");
        if (!IsSpecial) NativeClasses.Call<object>(look, "setBackgroundImageAssetName", Background);
        return Built(look);
    }

    static object Look(string kind)
    {
        object look = NativeClasses.New($"{Package}model.{kind}$Builder");
        NativeClasses.Call<object>(look, "setIsLandscape", true);
        NativeClasses.Call<object>(look, "setAllowReverse", true);
        return look;
    }

    static object? Built(object builder) => NativeClasses.Call<object>(builder, "build");
}

/// <summary>Callbacks of the account service. It finds these methods by name.</summary>
public sealed class OrbixSDKCallback(OrbixSDK sdk)
{
    public void onLoginSuccess(object user)
    {
        sdk.SdkLoginType = SDK.LoginType.TYPE_ORBIXSDK_LOGIN;
        sdk.FireOnLogin();
    }

    public void onLoginFailed(int errCode, string errMsg) => sdk.FireOnLoginFailed(errCode);
    public void onQuit() => MainLoop.Instance?.Logout();

    public void onExit()
    {
        SDK.Instance.Report("quit_server", "", []);
        Loop.BackEnd.Ask(new HostRequest(HostWish.Quit));
    }

    public void onExitFailed(int errCode, string errMsg) => sdk.OnExitFailed();

    // Callbacks of the account service that the client ignores.
    public void onQuitFailed(int errCode, string errMsg) { }
    public void onInitSuccess() { }
    public void onInitFailed(int errCode, string errMsg) { }
    public void onPermissionsRequestSuccess() { }
    public void onPermissionsRequestFailed() { }
}
