using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using DravNet;
using Engine.Platform;
using Engine.Running;

namespace DravGame;

/// <summary>
/// Stands in for the account service and for what else the client asks of a phone. Each window has an
/// account of its own. Classes and members have the names of the phone's native code.
/// </summary>
static class AccountStandIn
{
    public static void Register()
    {
        NativeClasses.Register("com.drav.Player", typeof(LocalActivity));
        NativeClasses.Register("com.zendra.sdk.ZendraSDK", typeof(LocalAccountService));
        NativeClasses.Register("com.zolv.DRAV3.DravObserver", typeof(LocalObserver));
        NativeClasses.Register("com.zendra.sdk.common.constant.LoginType", typeof(SDK.LoginType));
        NativeClasses.Register("com.zendra.sdk.common.util.DeviceUtils", typeof(LocalDevice));
        NativeClasses.Register("com.zendra.sdk.common.util.AppUtils", typeof(LocalDevice));
        NativeClasses.Register("com.zolv.HelperFunc", typeof(LocalDevice));
        NativeClasses.Register("android.os.Bundle", typeof(LocalBundle));
        NativeClasses.Register("java.util.ArrayList", typeof(LocalList));
        NativeClasses.Register("com.zolv.zendra.androidclipboard.AndroidClipboardPlugin", typeof(LocalClipboard));
    }
}

public sealed class LocalActivity
{
    public static readonly LocalActivity currentActivity = new();
    public string getPackageName() => Loop.BackEnd.Facts.Identifier;
}

public sealed class LocalObserver(ZendraSDKCallback callback)
{
    public ZendraSDKCallback Callback => callback;
}

public sealed class LocalAccountService
{
    const int NoAnswer = 1, HelpTitle = 10005, HelpText = 10093, PictureTitle = 10760, ConnectionTitle = 1101, AskAgain = 10290, PortTaken = 10292, NotSaved = 210;

    /// <summary>Milliseconds.</summary>
    const int LookPause = 1000;

    static readonly LocalAccountService service = new();
    readonly LocalAccount account = new();
    LocalObserver? observer;

    /// <summary>Of several attempts to sign in only the last one goes on.</summary>
    int attempts;

    public static LocalAccountService getInstance() => service;

    public void addSDKObserver(LocalObserver observer) => this.observer = observer;
    public void removeSDKObserver(LocalObserver observer) => this.observer = null;

    public void startLogin(object activity, int kind)
    {
        // The client asks again whenever its window gets the focus.
        if (MainLoop.Instance is { } client && !AccountChoice.IsOpen) client.Run(SignIn(client, client.ctrl.CurrProcType));
    }

    /// <summary>Waits for the servers, which may have to start first. Gives up when the client has gone on without them, straight into a match.</summary>
    IEnumerator SignIn(MainLoop client, E_ProcType step)
    {
        int attempt = ++attempts;
        yield return null;
        if (client.ctrl.CurrProcType != step) yield break;
        SavedAccount? player = LocalWindow.IsSignedOut ? null : LocalWindow.Player;
        Task<SavedAccount[]> search = Task.Run(() => player is null ? LocalWindow.FindFreePlayers() : [player]);
        while (!search.IsCompleted) yield return null;
        Task asked = search;
        if (search.IsCompletedSuccessfully)
        {
            SavedAccount[] free = search.Result;
            if (player is null) Choose(free, chosen => player = chosen);
            while (player is null && attempt == attempts)
            {
                // Friends sign in and out at other windows meanwhile.
                if (search is { IsCompletedSuccessfully: true, Result: var now } && !now.Select(KeyOf).SequenceEqual(free.Select(KeyOf)))
                    AccountChoice.Open(free = now, chosen => player = chosen);
                if (search.IsCompleted) search = Task.Run(LookAgain);
                yield return null;
            }
            if (attempt != attempts) yield break;
            Task<bool> signIn = Task.Run(() => LocalWindow.TrySignIn(player!, out account.Id, out account.Token));
            while (!signIn.IsCompleted) yield return null;
            if (signIn is { IsCompletedSuccessfully: true, Result: false })
            {
                // Another window was faster with the same player.
                LocalWindow.IsSignedOut = true;
                client.Run(SignIn(client, step));
                yield break;
            }
            asked = signIn;
        }
        if (asked.IsCompletedSuccessfully)
        {
            observer?.Callback.onLoginFinish(account.getAppUid(), account.getAppToken(), account.getLoginType());
            // A match without a server goes on to its end.
            while (attempt == attempts && (LocalWindow.HasAccount || Lockstep.Instance is { IsOffline: true, Server: not null }))
            {
                if (GameStateRoot.Instance.CurrentState == GameStateRoot.LobbyState && LocalWindow.TakeTrouble())
                    DravUIManager.Instance.OpenPopupPanelBase("", StringMgr.GetStrByID(eStringTypeEnum.Tips, NotSaved));
                yield return null;
            }
            if (attempt == attempts) LeaveLostServers(client);
            yield break;
        }
        MDebug.LogError("The servers of this machine do not answer: " + asked.Exception?.InnerException?.Message);
        observer?.Callback.onLoginFailed(account.getLoginType(), NoAnswer);
        string advice = StringMgr.GetStrByID(eStringTypeEnum.UI, LocalWindow.IsPortTaken ? PortTaken : AskAgain);
        // There is no other way in, and a busy machine may only have been slow.
        DravUIManager.Instance.OpenPopupPanelBase(StringMgr.GetStrByID(eStringTypeEnum.UI, ConnectionTitle),
            string.Format(CultureInfo.InvariantCulture, advice, LocalWindow.Port), () => client.Run(SignIn(client, step)));
    }

    /// <summary>The servers have ended, and their matches with them. The next ones have other addresses, so the client would look for them in vain.</summary>
    static void LeaveLostServers(MainLoop client)
    {
        if (GameStateRoot.Instance.CurrentState == GameStateRoot.LoginState) client.ChangeProcState(E_ProcType.PROC_LOGOUT);
        else NetManager.LeaveSession();
    }

    static string KeyOf(SavedAccount player) => player.Key;

    static async Task<SavedAccount[]> LookAgain()
    {
        await Task.Delay(LookPause);
        return LocalWindow.FindFreePlayers();
    }

    /// <summary>Asks where several players share the folder, or where somebody has signed out for another.</summary>
    /// <param name="free">Those who play in no other window.</param>
    void Choose(SavedAccount[] free, Action<SavedAccount> choose)
    {
        if (free.Length == 0) choose(new SavedAccount());
        else if (free.Length == 1 && SavedAccount.All.Count == 1 && !LocalWindow.IsSignedOut) choose(free[0]);
        else AccountChoice.Open(free, choose);
    }

    public void clearAutoLogin()
    {
        attempts++;
        LocalWindow.SignOut();
    }

    public LocalAccount queryCurrentUser() => account;
    public LocalAccountInfo queryCurrentUserInfo() => new();
    public void startBrowserActivity(object activity, string url, string title) => Loop.BackEnd.Ask(new HostRequest(HostWish.WebPage, url));

    /// <summary>There is no support desk: a pop-up tells the controls instead.</summary>
    public void showFAQs(object activity, object bundle) =>
        DravUIManager.Instance.OpenPopupPanelBase(StringMgr.GetStrByID(eStringTypeEnum.UI, HelpTitle), StringMgr.GetStrByID(eStringTypeEnum.UI, HelpText));

    // These need services on the internet, so they do nothing.
    public void report(string name, string token, string[] parameters) { }
    public void startIdCertification(object activity) { }
    public void bindLogin(object activity, object type) { }

    /// <summary>Nothing is sent: a pop-up tells where the picture is stored.</summary>
    public void wechatSharePhoto(object activity, int scene, string path) =>
        DravUIManager.Instance.OpenPopupPanelBase(StringMgr.GetStrByID(eStringTypeEnum.UI, PictureTitle), path);

    public void qqSharePhoto(object activity, string path, string title, int flags, object? listener) => wechatSharePhoto(activity, 0, path);
    public void qqShareQZONE(object activity, string title, string summary, string address, LocalList images) =>
        wechatSharePhoto(activity, 0, images.Items[0] as string ?? "");
}

public sealed class LocalAccount
{
    public readonly LocalAccountInfo userInfo = new();

    public long Id;
    public string Token = "";

    public long getAppUid() => Id;
    public string getAppToken() => Token;
    public SDK.LoginType getLoginType() => SDK.LoginType.TYPE_ZENDRA_LOGIN;
    public string getName() => Loop.BackEnd.Facts.Name;
}

public sealed class LocalAccountInfo
{
    public bool containsLoginType(object type) => type is SDK.LoginType.TYPE_ZENDRA_LOGIN;
    public object? getLoginTypeInfo(object type) => null;
    public string getAssociatePhone() => "";
    public bool isIdentified() => true;
    public bool isAbusePrevented() => false;
}

public static class LocalDevice
{
    public static string getDeviceId(object activity) => Loop.BackEnd.Facts.UniqueId;
    public static string getAndroidId(object activity) => Loop.BackEnd.Facts.UniqueId;
    public static string getDeviceModel() => Loop.BackEnd.Facts.Model;
    public static string getOSVersion() => Loop.BackEnd.Facts.SystemName;
    public static string getVersionName(object activity) => Loop.BackEnd.Facts.Version;
    public static string getChannelID(object activity) => "local";
    public static string GetGoogleAidHelper(object activity) => "";
    public static bool joinQQGroup(object activity) => false;
}

public sealed class LocalClipboard
{
    public static LocalClipboard GetInstance(string name) => new();
    public void onClickCopy(string text) => Loop.BackEnd.Ask(new HostRequest(HostWish.Clipboard, text));
    public string onClickPaste() => Loop.BackEnd.Clipboard;
}

public sealed class LocalBundle
{
    public readonly Dictionary<string, object> Values = [];

    public void putString(string key, string value) => Values[key] = value;
    public void putStringArrayList(string key, LocalList value) => Values[key] = value;
}

public sealed class LocalList
{
    public readonly List<object> Items = [];

    public bool add(object item)
    {
        Items.Add(item);
        return true;
    }
}
