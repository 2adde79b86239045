using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using DravNet;
using Engine.Platform;
using Engine.Running;
using Kessbar;

namespace DravGame;

/// <summary>
/// Registers stand-ins for the account service and other native classes of a phone, under the names that the client calls. Each window has an account of its
/// own.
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
    const int NoAnswer = 1, HelpTitle = 10005, HelpText = 10093, PictureTitle = 10760, ConnectionTitle = 1101, AskAgain = 10290, PortTaken = 10292,
        NotSaved = 210;

    /// <summary>Milliseconds between two searches for players who are not signed in at another window.</summary>
    const int LookPause = 1000;

    static readonly LocalAccountService service = new();
    readonly LocalAccount account = new();
    LocalObserver? observer;

    /// <summary>Number of the last attempt to sign in. Earlier attempts end as soon as there is a later one.</summary>
    int attempts;

    public static LocalAccountService getInstance() => service;

    public void addSDKObserver(LocalObserver observer) => this.observer = observer;
    public void removeSDKObserver(LocalObserver observer) => this.observer = null;

    public void startLogin(object activity, int kind)
    {
        // The client requests the log-in again whenever its window gets the focus.
        if (MainLoop.Instance is { } client && !AccountChoice.IsOpen) client.Run(SignIn(client, client.ctrl.CurrProcType));
    }

    /// <summary>Signs a player in, and starts the servers if they do not run. Ends early when the client has begun a match without a server instead.</summary>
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
                // The players to choose from change when somebody signs in or out at another window.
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
                // Another window has signed in with the same player first.
                LocalWindow.IsSignedOut = true;
                client.Run(SignIn(client, step));
                yield break;
            }
            asked = signIn;
        }
        if (asked.IsCompletedSuccessfully)
        {
            observer?.Callback.onLoginFinish(account.getAppUid(), account.getAppToken(), account.getLoginType());
            // When the servers end, the client leaves its session, but not before the end of an offline match.
            while (attempt == attempts && (LocalWindow.HasAccount || Lockstep.RunsOffline))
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
        // The pop-up about the missing servers has a button to try again: a busy machine may only have been slow.
        DravUIManager.Instance.OpenPopupPanelBase(StringMgr.GetStrByID(eStringTypeEnum.UI, ConnectionTitle),
            string.Format(CultureInfo.InvariantCulture, advice, LocalWindow.Port), () => client.Run(SignIn(client, step)));
    }

    /// <summary>Ends the session after the servers have ended. New servers have other ports, so the client could not reconnect.</summary>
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

    /// <summary>
    /// Asks who plays if several players share the folder, or when the last player has signed out or was taken by another window. Otherwise takes the only player,
    /// or a new one.
    /// </summary>
    /// <param name="free">Players of this folder who are not signed in at another window.</param>
    void Choose(SavedAccount[] free, Action<SavedAccount> choose)
    {
        if (LocalWindow.IsSignedOut || free.Length > 0 && SavedAccount.All.Count > 1) AccountChoice.Open(free, choose);
        else choose(free.FirstOrDefault() ?? new SavedAccount());
    }

    public void clearAutoLogin()
    {
        attempts++;
        LocalWindow.SignOut();
    }

    public LocalAccount queryCurrentUser() => account;
    public LocalAccountInfo queryCurrentUserInfo() => new();
    public void startBrowserActivity(object activity, string url, string title) => Loop.BackEnd.Ask(new HostRequest(HostWish.WebPage, url));

    /// <summary>Shows the controls in a pop-up, because there is no support service.</summary>
    public void showFAQs(object activity, object bundle) =>
        DravUIManager.Instance.OpenPopupPanelBase(StringMgr.GetStrByID(eStringTypeEnum.UI, HelpTitle), StringMgr.GetStrByID(eStringTypeEnum.UI, HelpText));

    // Event reports, identity checks and account binding need services on the internet, and do nothing here.
    public void report(string name, string token, string[] parameters) { }
    public void startIdCertification(object activity) { }
    public void bindLogin(object activity, object type) { }

    /// <summary>Keeps the picture instead of sharing it, since the next one replaces its file, and shows the new path in a pop-up.</summary>
    public void wechatSharePhoto(object activity, int scene, string path)
    {
        string folder = Path.Combine(Path.GetDirectoryName(path)!, "Pictures"), kept;
        int number = 1;
        do kept = Path.Combine(folder, $"Drav {number++}.png");
        while (File.Exists(kept));
        try
        {
            Directory.CreateDirectory(folder);
            File.Copy(path, kept);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            MDebug.LogError("The shared picture cannot be kept: " + failure.Message);
            Util.CallMethod(ShareSystem.Panel, "Fail", []);
            return;
        }
        DravUIManager.Instance.OpenPopupPanelBase(StringMgr.GetStrByID(eStringTypeEnum.UI, PictureTitle), kept);
    }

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
