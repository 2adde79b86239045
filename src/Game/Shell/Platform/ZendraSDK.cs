/*
 * Signs the player in through the publisher's native service and turns its replies into the events
 * of the base class. The constructor registers a ZendraSDKCallback as observer; StartLogin and
 * BindLogin only send a request, and the outcome comes back through that callback, which calls the
 * Fire methods. The id and token are not taken from the callback: QueryCurrentUser asks the
 * service for them and copies them to the shared user field, which QueryInfo reads.
 */
using System;
using System.Globalization;
using System.Linq;
using Engine.Platform;
using Engine.Running;

namespace DravGame;

/// <summary>The publisher's own account service, called through classes of the phone's native side.</summary>
public sealed class ZendraSDK : PhoneSDK
{
    const string Service = "com.zendra.sdk.ZendraSDK", Observer = "com.zolv.DRAV3.DravObserver",
        Types = "com.zendra.sdk.common.constant.LoginType", Device = "com.zendra.sdk.common.util.DeviceUtils", App = "com.zendra.sdk.common.util.AppUtils",
        List = "java.util.ArrayList";

    const string TimeForm = "yyyy-MM-dd hh:mm:ss";
    const int ShareTitle = 3, qrImage = 1001, ToFriend = 1, ToEverybody = 2;

    static readonly LoginType[] Bindable = [LoginType.TYPE_ZENDRA_LOGIN, LoginType.TYPE_MOBILE_LOGIN, LoginType.TYPE_WECHAT_LOGIN, LoginType.TYPE_QQ_LOGIN];

    /// <summary>
    /// Kept so that the same object that was added as observer can be removed at the end.
    /// </summary>
    readonly object SDKCallbackObject;

    public ZendraSDK() : base(Service)
    {
        SDKCallbackObject = NativeClasses.New(Observer, new ZendraSDKCallback(this));
        Ask<object>("addSDKObserver", SDKCallbackObject);
        Loop.Ending += () => Try(() => Ask<object>("removeSDKObserver", SDKCallbackObject), null);
    }

    /// <summary>Starts the log-in. <see cref="SDK.SDKLoginFinish"/> is reset first, since the service may reply during the call.</summary>
    public override void StartLogin()
    {
        SDKLoginFinish = false;
        Ask<object>("startLogin", CurrentActivity, 1);
    }

    public override void QuitLogin()
    {
        base.QuitLogin();
        isLoggedIn = false;
        MDebug.Log("clearAutoLogin");
        Ask<object>("clearAutoLogin");
    }

    public override void QueryCurrentUser()
    {
        if (SDKJavaObject is null) return;
        // Null stands for an exception as well as for no user. The stored user is then left as it
        // was, so callers go on with the former id and token.
        if (Try(() => Ask<object>("queryCurrentUser"), null) is not { } user)
        {
            MDebug.LogError("queryCurrentUser ret== null");
            return;
        }
        this.user.AppUID = NativeClasses.Call<long>(user, "getAppUid").ToString(CultureInfo.InvariantCulture);
        this.user.APPToken = NativeClasses.Call<string>(user, "getAppToken") ?? "";
        // The log-in goes on when the log-in type or the name cannot be read.
        Try<object>(() =>
        {
            // What was written before an exception stays: if getName throws, the type is new and
            // the name is the former one. Without a type the name is not read either.
            if (NativeClasses.Call<object>(user, "getLoginType") is { } type)
            {
                this.user.LoginType = TypeOf(type);
                this.user.Name = NativeClasses.Call<string>(user, "getName") ?? "";
            }
            else MDebug.LogError("getLoginType jLoginType== null");
            return null;
        }, null, "QueryCurrentUser exception:");
    }

    /// <summary>Returns whether the account is bound to a log-in type; true also when the service cannot be asked.</summary>
    public override bool HasBindChannel(LoginType type) =>
        Try(() => NativeClasses.Call<bool>(Ask<object>("queryCurrentUserInfo")!, "containsLoginType", Native(type)), true, "HasBindChannel exception:");

    public override string GetBindInfo(LoginType type) => Try(() =>
    {
        object info = NativeClasses.Get<object>(Ask<object>("queryCurrentUser")!, "userInfo")!;
        // The id stored for the type itself comes first; the associated phone number serves only
        // for mobile log-in, when there is no such id. Any other type without one gives an empty
        // string, as does an exception.
        if (NativeClasses.Call<object>(info, "getLoginTypeInfo", Native(type)) is { } known && NativeClasses.Call<bool>(known, "containsKey", "bound_id"))
            return NativeClasses.Call<string>(known, "get", "bound_id") ?? "";
        return type == LoginType.TYPE_MOBILE_LOGIN ? NativeClasses.Call<string>(info, "getAssociatePhone") ?? "" : "";
    }, "", "GetBindInfo exception:")!;

    public override void BindLogin(LoginType type) => Ask<object>("bindLogin", CurrentActivity, Native(type));
    public override void OpenUrl(string url, string title) => Ask<object>("startBrowserActivity", CurrentActivity, url, title);

    public override void Report(string name, string token, string[] parameters)
    {
        // A null array is replaced for this line alone, so that the call goes on to the base
        // method, which logs the null. The arguments then go to the service unchanged.
        MDebug.Log("Report: " + string.Join(" ", parameters ?? []));
        base.Report(name, token, parameters!);
        Ask<object>("report", name, token, parameters);
    }

    /// <summary>Opens the help pages of customer service, which get the player's data.</summary>
    public override void ShowFAQs(bool isEnterGame)
    {
        // Null outside the game, and also in the game while there is no main player. The entries
        // taken from the player are then sent as empty strings, because a null value becomes one
        // in putString.
        SocketPlayer? player = isEnterGame ? DravNetworkManager.Instance.MainSocketPlayer : null;
        object bundle = NativeClasses.New("android.os.Bundle");
        foreach (var (key, value) in new[]
        {
            ("actor ID", player?.playerID.ToString(CultureInfo.InvariantCulture)), ("actor name", player?.playerName),
            ("server ID", player is null ? null : "0"),
            ("actor Level", player?.level.ToString(CultureInfo.InvariantCulture)), ("VIP Level", "0"), ("create time", null),
            ("last login time", player is null ? null : lastLoginTime.ToString(TimeForm, CultureInfo.InvariantCulture)),
            ("isEnterGame", isEnterGame ? "yes" : "no"),
        }) NativeClasses.Call<object>(bundle, "putString", key, value ?? "");
        object tags = NativeClasses.New(List);
        NativeClasses.Call<bool>(tags, "add", "EnterGameYes");
        NativeClasses.Call<object>(bundle, "putStringArrayList", "tags", tags);
        Ask<object>("showFAQs", CurrentActivity, bundle);
    }

    public override string GetDeiviceID() => Static(Device, "getDeviceId", CurrentActivity);
    public override string GetAndroidID() => Static(Device, "getAndroidId", CurrentActivity);
    public override string GetDeviceModel() => Static(Device, "getDeviceModel");
    public override string GetOSVersion() => Static(Device, "getOSVersion");
    public override string GetVersionName() => Static(App, "getVersionName", CurrentActivity);
    public override string GetChannelID() => Try(() => Static(App, "getChannelID", CurrentActivity), "Error", "channel_id Error")!;

    public override void QueryInfo(out string token, out string appUid, out string platform)
    {
        // Refreshes the user field first; if no user can be fetched, the values below are the ones
        // already stored.
        QueryCurrentUser();
        (token, appUid, platform) = (user.APPToken, user.AppUID, "zendra");
    }

    public override void QueryIdentifiedInfo(out bool isIdentified, out bool isYoung)
    {
        object? info = Try(() => Ask<object>("queryCurrentUserInfo"), null);
        // Failures fall to the strict side: with no info, or with an exception in both calls, the
        // player counts as not identified and as young, so the result is (false, true).
        isIdentified = info is not null && Try(() => NativeClasses.Call<bool>(info, "isIdentified"), false);
        isYoung = info is null || Try(() => NativeClasses.Call<bool>(info, "isAbusePrevented"), true);
    }

    public override bool isSetAuthenticationInfoValid() => true;
    public override void StartIdCertification() => Ask<object>("startIdCertification", CurrentActivity);
    /// <summary>
    /// The log-in type is compared first, so the service is asked only after a quick log-in.
    /// HasBindChannel returns true when it fails, so a player whose bindings cannot be read does
    /// not count as a tourist.
    /// </summary>
    public override bool IsTourist() => SdkLoginType == LoginType.TYPE_QUICK_LOGIN && !Bindable.Any(HasBindChannel);
    public override string GetPlatformId() => "zendra";

    public override void ShareQQ(string imagePath)
    {
        base.ShareQQ(imagePath);
        Ask<object>("qqSharePhoto", CurrentActivity, imagePath, " ", 0, null);
    }

    public override void ShareQQZone(string imagePath)
    {
        base.ShareQQZone(imagePath);
        object images = NativeClasses.New(List);
        NativeClasses.Call<bool>(images, "add", imagePath);
        string title = StringMgr.GetStrByID(eStringTypeEnum.Share, ShareTitle);
        Ask<object>("qqShareQZONE", CurrentActivity, title, title, Deployment.Current.ShareAddress, images);
    }

    public override void ShareWeChat(string imagePath)
    {
        base.ShareWeChat(imagePath);
        Ask<object>("wechatSharePhoto", CurrentActivity, ToFriend, imagePath);
    }

    public override void ShareWeChatFriend(string imagePath)
    {
        base.ShareWeChatFriend(imagePath);
        Ask<object>("wechatSharePhoto", CurrentActivity, ToEverybody, imagePath);
    }

    public override int GetQRImageNum() => qrImage;

    /// <summary>
    /// Matches by the name of the native value, case included. Null or an unknown name gives the
    /// default, TYPE_QUICK_LOGIN, which IsTourist then takes for a quick log-in.
    /// </summary>
    internal static LoginType TypeOf(object native) => Enum.TryParse(NativeClasses.Call<string>(native, "name"), out LoginType type) ? type : default;

    /// <summary>
    /// Looks the native value up by the C# member name, so both sides must spell it alike.
    /// </summary>
    static object? Native(LoginType type) => NativeClasses.CallStatic<object>(Types, "valueOf", type.ToString());
}

/// <summary>Callbacks of the account service. It finds these methods by name.</summary>
public sealed class ZendraSDKCallback(ZendraSDK sdk)
{
    public void onLoginFinish(long appUID, string appToken, object loginType)
    {
        SDK.LoginType type = ZendraSDK.TypeOf(loginType);
        MDebug.Log("onLoginFinish: " + type);
        // Stored before the event, so that handlers can already use SdkLoginType and IsTourist.
        // The id and the token are not stored here.
        sdk.SdkLoginType = type;
        sdk.FireOnLogin();
    }

    public void onLoginFailed(object loginType, int errCode) => sdk.FireOnLoginFailed(errCode);

    public void onBindFinish(bool success, long appUID, object appToken, object loginType)
    {
        MDebug.Log("onBindFinish: " + success);
        sdk.FireOnBindFinish(success);
    }

    public void onIdentified()
    {
        // The callback brings no result of its own, so the state is asked for again; only the
        // identification is passed on, and the answer about young players is discarded.
        SDK.Instance.QueryIdentifiedInfo(out bool isIdentified, out _);
        sdk.FireOnAuthorityFinish(isIdentified);
    }
}
