/*
 * Provides the one account service that the rest of the client talks to, with defaults for a
 * client that has nothing to sign in with. Instance builds the service on first use, choosing a
 * subclass from the deployment settings, and keeps it until the static state is reset. A log-in
 * begins with StartLogin and ends in FireOnLogin or FireOnLoginFailed, which raise the events that
 * callers subscribed to beforehand. Subclasses override the virtual methods and fill the protected
 * user.
 */
using System;
using System.Linq;
using DravGame.Framework;
using Engine.Platform;
using Engine.Running;

namespace DravGame;

/// <summary>The account service with which players sign in. This base class holds the behaviour without such a service.</summary>
public class SDK
{
    /// <summary>
    /// Member names matter beyond this enum: ZendraSDK passes them to the native side as text and
    /// parses its replies by them. The first member is also the default value, so a type that
    /// cannot be parsed becomes TYPE_QUICK_LOGIN.
    /// </summary>
    public enum LoginType
    {
        TYPE_QUICK_LOGIN, TYPE_ZENDRA_LOGIN, TYPE_MOBILE_LOGIN, TYPE_MOBILE_BIND, TYPE_FACEBOOK_LOGIN, TYPE_GOOGLE_PLUS_LOGIN, TYPE_WECHAT_LOGIN,
        TYPE_QQ_LOGIN, TYPE_AUTO_LOGIN, TYPE_VK_LOGIN, TYPE_GOOGLE_LOGIN, TYPE_ORBIXSDK_LOGIN, TYPE_GameCenter_LOGIN,
    }

    public enum EventType { Event_ENTER_SERVER, Event_ROLE_CREATE, Event_LEVEL_UP, Event_EXIT_SERVER }

    /// <summary>
    /// The explicit constructor makes new User() run the field initializers and give empty strings;
    /// default(User) skips them and leaves the strings null.
    /// </summary>
    public struct User()
    {
        public string AppUID = "", APPToken = "", Name = "";
        public LoginType LoginType;
    }

    public struct UserInfo()
    {
        public string AssociatePhone = "", AssociateEmail = "";
        public LoginType[] BoundLoginTypes = [];
        public bool IsNewReg;
    }

    public delegate void onLoginFinishDelegate();
    public delegate void onLoginFailedDelegate(int errCode);
    public delegate void onBindFinishDelegate(bool success);
    public delegate void onAuthorityFinishDelegate(bool success);

    static SDK? instance;

    protected User user = new();

    /// <summary>
    /// Drops the service when static state is reset, so that the next use of Instance creates a new
    /// one, without the old event subscribers.
    /// </summary>
    static SDK() => StaticState.OnReset(static () => instance = null);

    /// <summary>
    /// The field is assigned only after Create returns, so a service's constructor must not read
    /// Instance: it would start a second creation.
    /// </summary>
    public static SDK Instance => instance ??= Create();

    /// <summary>The account service, under the name that scripts use.</summary>
    public static SDK Ins => Instance;

    // Results of requests to the account service. The events are raised on the thread of that service.
    public event onLoginFinishDelegate? onLoginFinishEvent;
    public event onLoginFailedDelegate? onLoginFailedEvent;
    public event onBindFinishDelegate? onBindFinishEvent;
    public event onAuthorityFinishDelegate? onAuthorityFinishEvent;

    /// <summary>
    /// User is a struct, so callers get a copy; changing it does not change the service's own data.
    /// </summary>
    public User currentUser => user;
    public UserInfo currentUserInfo { get; } = new();
    public bool SDKLoginFinish { get; protected set; }
    public LoginType SdkLoginType { get; set; } = LoginType.TYPE_AUTO_LOGIN;
    public bool IsShowQuitDialog { get; protected set; }
    public bool CanLogin { get; set; }

    /// <summary>True when the player's settings are applied only after the log-in on the entrance screen.</summary>
    public bool SpecialHaneleChannelHdMode() => true;

    public void ResetUser() => (user.AppUID, user.APPToken, user.Name) = ("", "", "");

    public void FireOnLoginFailed(int errCode) => onLoginFailedEvent?.Invoke(errCode);
    public void FireOnAuthorityFinish(bool success) => onAuthorityFinishEvent?.Invoke(success);
    public void FireOnBindFinish(bool success) => onBindFinishEvent?.Invoke(success);

    public virtual void FireOnLogin()
    {
        // Set first, so that a handler that reads SDKLoginFinish already sees true.
        SDKLoginFinish = true;
        onLoginFinishEvent?.Invoke();
    }

    /// <summary>
    /// Without a service the log-in succeeds at once: the event is raised before StartLogin
    /// returns, so handlers must be subscribed earlier.
    /// </summary>
    public virtual void StartLogin() => FireOnLogin();
    public virtual void QuitLogin() => Instance.CanLogin = false;
    public virtual void QueryCurrentUser() { }
    public virtual bool HasBindChannel(LoginType type) => false;
    public virtual void ExitGame() => Loop.BackEnd.Ask(new HostRequest(HostWish.Quit));
    public virtual string GetBindInfo(LoginType type) => "";
    public virtual void BindLogin(LoginType type) { }
    public virtual void OpenUrl(string url, string title) => Loop.BackEnd.Ask(new HostRequest(HostWish.WebPage, url));

    /// <summary>Reports an event of the player to the account service.</summary>
    public virtual void Report(string name, string token, string[] parameters)
    {
        // Null arguments are only logged, not thrown on, and each is checked by itself, so one
        // call can log several.
        if (name is null) MDebug.LogError("Name is null");
        if (token is null) MDebug.LogError("Token is null");
        if (parameters is null) MDebug.LogError("parameters is null");
        else for (int i = 0; i < parameters.Length; i++) if (parameters[i] is null) MDebug.LogError($"parameter[{i}] is null");
    }

    public virtual void ShowFAQs(bool isEnterGame) { }
    public virtual string GetDeiviceID() => "";
    public virtual string GetAndroidID() => "";
    public virtual string GetGoogleAID() => "";
    public virtual string GetIDFA() => "";
    public virtual string GetDeviceModel() => "";
    public virtual string GetOSVersion() => "";
    public virtual string GetOSType() => "android";
    public virtual string GetVersionName() => "";
    public virtual bool JoinQQGroup() => false;
    public virtual bool HasSDK() => false;
    public virtual string GetChannelID() => "";

    /// <summary>
    /// The id is an empty string while there is no main loop to take it from.
    /// </summary>
    public virtual void QueryInfo(out string token, out string appUid, out string platform) =>
        (token, appUid, platform) = ("", MainLoop.Instance?.VersionConfig.AppUid ?? "", "zolv");

    public virtual void QueryIdentifiedInfo(out bool isIdentified, out bool isYoung) => (isIdentified, isYoung) = (true, false);
    public virtual bool isSetAuthenticationInfoValid() => false;
    public virtual string GetPackageName() => "";
    public virtual bool IsLogin() => true;
    public virtual void StartIdCertification() { }
    public virtual bool IsTourist() => false;
    public virtual bool IsExistBindInfo() => true;
    public virtual string GetPlatformId() => "zolv";
    public virtual string GetAppID() => Deployment.Current.AppId;
    public virtual void ShareQQ(string imagePath) => MDebug.Log(imagePath);
    public virtual void ShareQQZone(string imagePath) => MDebug.Log(imagePath);
    public virtual void ShareWeChat(string imagePath) => MDebug.Log(imagePath);
    public virtual void ShareWeChatFriend(string imagePath) => MDebug.Log(imagePath);
    public virtual bool IsWechatInstall() => true;
    public virtual bool IsQuitLoginValid() => false;
    public virtual bool IsExitValid() => false;

    /// <summary>Returns true when this client was released through the distribution channel with the given name.</summary>
    public virtual bool CheckChannel(string channelName) => string.Equals(Instance.GetPlatformId(), channelName, StringComparison.OrdinalIgnoreCase);

    public virtual void OnLogout() { }
    public virtual int GetQRImageNum() => 0;

    /// <summary>
    /// The default CheckChannel ignores case and compares with the platform id of the current
    /// service; an empty array gives false.
    /// </summary>
    internal bool IsAnyChannelOf(string[] names) => names.Any(CheckChannel);

    static SDK Create()
    {
        AccountStandIn.Register();
        // A name other than the two listed selects ZendraSDK, so this base class itself is never
        // created here.
        SDK service = Deployment.Current.AccountService switch
        {
            nameof(OrbixSDK) => new OrbixSDK(),
            nameof(IOSSDK) => new IOSSDK(),
            _ => new ZendraSDK(),
        };
        MDebug.Log(service.GetType().Name);
        return service;
    }
}
