using System;
using DravGame.Framework;
using DravNet;
using Engine.Platform;
using Engine.Running;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// The first screen: how far the start is, then the way into the game. It also tells what keeps the player out: an update that cannot
/// be reached, a closed service, a client that is too old.
/// </summary>
public sealed partial class UIEntrance : SceneComponent
{
    const int Enter = 1001, Update = 1002, Entering = 10016, Advice = 17, Updating = 207;

    /// <summary>Seconds in which a second press does nothing, and in which a server lets the player in.</summary>
    const float LockTime = 5, Patience = 15;

    public Text TxtVersion = null!, Text_Notice = null!, Text_EnterGame = null!, Text_UpdateGame = null!, BottomText = null!;
    public SceneObject ObjProgressBar = null!, Version_Obj = null!, DisconnectTip = null!, ServerNotOpenRoot = null!;
    public Button BtnEnterGame = null!, Button_UpdateGame = null!, Button_Help = null!, DisconnetOkBtn = null!, ServerNotOpenButton = null!;
    public ProgressBar Progress = null!;
    public Text ServerNotOpenTip = null!, DisconnectTipText = null!;
    public Canvas Entrance_Canvas = null!;

    static bool usedApplicationSetting;

    float sliderPercent;
    DelayedCall? steps, patience;
    string updateURL = "";
    string? notice;
    bool lateHandleLoginSuccess, isFirstFocus = true;

    static UIEntrance() => StaticState.OnReset(static () => usedApplicationSetting = false);

    [NotSaved] public bool IsShowProgressBar = true;

    static MainLoop? Client => MainLoop.Instance;

    public override void OnCreated()
    {
        PlatformInfo.Init();
        DravUIManager.Instance.InitEntranceUIRoot();
        BtnEnterGame.OnClick.Add(EnterGame);
        Button_UpdateGame.OnClick.Add(() => SDK.Instance.OpenUrl(updateURL, ""));
        Button_Help.OnClick.Add(static () => SDK.Instance.ShowFAQs(false));
        Button_Help.Object.Active = DravUIManager.Instance.IsSdkButtonValid;
        BtnEnterGame.Object.Active = AlwaysShowEnterUi();
        DisconnetOkBtn.OnClick.Add(ReachAgain);
        ServerNotOpenButton.OnClick.Add(UIQuitGame.QuitGame);
        ObjProgressBar.Active = false;
        TxtVersion.Content = "";
        CreateServerChoice();
        MessageManager.RegistMessage(MessageLocal.LoginSuccesss, OnLoginSuccess);
        MessageManager.RegistMessage(MessageLocal.CanntConnectPatchserver, OnUnreachable);
        MessageManager.RegistMessage(MessageLocal.ServerListUpdate, OnServerListUpdate);
        MessageManager.RegistMessage(MessageLocal.SelectServer, OnSelectServer);
        Loop.Focused += OnFocused;
    }

    public override void OnDisabled()
    {
        MessageManager.UnRegistMessage(MessageLocal.LoginSuccesss, OnLoginSuccess);
        MessageManager.UnRegistMessage(MessageLocal.CanntConnectPatchserver, OnUnreachable);
        MessageManager.UnRegistMessage(MessageLocal.ServerListUpdate, OnServerListUpdate);
        MessageManager.UnRegistMessage(MessageLocal.SelectServer, OnSelectServer);
        Loop.Focused -= OnFocused;
        OnLetIn();
    }

    public override void OnFirstFrame()
    {
        if (!IsShowProgressBar)
        {
            ShowEnterGame();
            return;
        }
        ObjProgressBar.Active = true;
        sliderPercent = 0;
        steps?.Cancel();
        StepProgress();
        steps = Later(1, StepProgress, every: 1);
    }

    public override void OnFrame()
    {
        if (Client is { IsInitialized: true } && ObjProgressBar.Active) ShowEnterGame();
        if (lateHandleLoginSuccess)
        {
            lateHandleLoginSuccess = false;
            GoOnAfterLogin();
        }
        if (notice is null) return;
        Text_Notice.Content = notice;
        Version_Obj.Active = true;
        notice = null;
    }

    /// <summary>Players of some channels may enter before anything is known of the servers.</summary>
    public static bool AlwaysShowEnterUi() => SDK.Instance.IsAnyChannelOf(Deployment.Current.ChannelsAlwaysOpen);

    public void RefreshTxtVersion() => TxtVersion.Content = $"{AssetsMgtConst.CurrentVersion} Build:{AssetsMgtConst.BuildNum}";

    /// <summary>Seen in the next frame.</summary>
    public void ShowNotice(string content) => notice = content;

    /// <summary>This client is too old to enter.</summary>
    public void ShowForceUpdate(string url)
    {
        updateURL = url;
        BtnEnterGame.Object.Active = false;
        Button_UpdateGame.Object.Active = true;
    }

    public void ShowServerNotOpenDlg(string content)
    {
        ServerNotOpenTip.Content = content;
        ServerNotOpenRoot.Active = true;
    }

    public void ShowEnterGame()
    {
        steps?.Cancel();
        ObjProgressBar.Active = false;
        Text_EnterGame.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, Enter);
        Text_UpdateGame.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, Update);
        BottomText.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, Advice);
    }

    public void ShowEnterBtn()
    {
        BtnEnterGame.Object.Active = true;
        if (Preferences.GetText("Account") is not { Length: > 0 } account || Client is not { } client) return;
        Input_Account.SetQuietly(account);
        client.VersionConfig.AppUid = account;
    }

    /// <summary>The key can be pressed again, whatever it says.</summary>
    public void FreeEnter() => BtnEnterGame.IsLocked = false;

    /// <summary>Called when the press has led nowhere.</summary>
    public void UnlockEnter()
    {
        OnLetIn();
        FreeEnter();
        Text_EnterGame.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, Enter);
    }

    /// <summary>The server knows the player; what is left is loading.</summary>
    public void OnLetIn()
    {
        patience?.Cancel();
        patience = null;
    }

    /// <summary>Servers that answer nothing at all are found out by their link. Others talk, and never of the log-in.</summary>
    void OnNotLetIn()
    {
        UnlockEnter();
        NetManager.GiveUpSigningIn();
    }

    void EnterGame()
    {
        if (Client is not { } client) return;
        if (!SDK.Instance.IsLogin())
        {
            SDK.Instance.StartLogin();
            return;
        }
        if (client.ctrl.CurrProcType == E_ProcType.PROC_UPDATE)
        {
            DravUIManager.Instance.OpenPopupPanelBase("", StringMgr.GetStrByID(eStringTypeEnum.Tips, Updating));
            return;
        }
        Text_EnterGame.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, Entering);
        BtnEnterGame.IsLocked = true;
        Later(LockTime, FreeEnter);
        switch (client.ctrl.CurrProcType)
        {
            case E_ProcType.PROC_SDK: client.ChangeProcState(E_ProcType.PROC_GATEWAY); break;
            case E_ProcType.PROC_GATEWAY: client.ctrl.findProc(E_ProcType.PROC_GATEWAY)!.Begin(); break;
            case E_ProcType.PROC_LOGIN:
                ProcLogin.Connect();
                FreeEnter();
                break;
            default: return;
        }
        patience ??= Later(Patience, OnNotLetIn);
    }

    /// <summary>Nobody knows how long the start takes: it goes on by itself, and waits before its end.</summary>
    void StepProgress()
    {
        sliderPercent = MathF.Min(sliderPercent + 0.2f + 0.125f * Chance.Range(0f, 1f), 1);
        Progress.Value = Client is { IsInitialized: true } ? sliderPercent : MathF.Min(sliderPercent, 0.95f);
    }

    void OnLoginSuccess(Message message) => lateHandleLoginSuccess = true;

    void GoOnAfterLogin()
    {
        if (Client is { } client) client.VersionConfig.AppUid = Loop.BackEnd.Facts.UniqueId;
        AskForServers();
        if (usedApplicationSetting) return;
        usedApplicationSetting = true;
        if (SDK.Instance.SpecialHaneleChannelHdMode()) GameSetting.Instance.ApplicationSettings();
    }

    void OnUnreachable(Message message)
    {
        DisconnectTip.Active = true;
        DisconnectTipText.Content = message.GetParam<string>(0);
    }

    void ReachAgain()
    {
        DisconnectTip.Active = false;
        MessageManager.DispatchMessage(MessageLocal.ReConnectPatchserver, false);
    }

    void OnFocused(bool hasFocus)
    {
        if (!hasFocus) return;
        if (!isFirstFocus && !SDK.Instance.IsLogin() && SDK.Instance.CanLogin && SDK.Instance.GetPlatformId() == "zendra") SDK.Instance.StartLogin();
        isFirstFocus = false;
    }
}
