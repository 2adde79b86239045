using System;
using DravGame.Framework;
using DravNet;
using Engine.Platform;
using Engine.Running;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// The entrance screen: shows the progress of the start, then the button to enter the game. It also shows why the player cannot enter:
/// the update server is unreachable, the service is closed, the client is too old.
/// </summary>
public sealed partial class UIEntrance : SceneComponent
{
    const int Enter = 1001, Update = 1002, Entering = 10016, Advice = 17, Updating = 207;

    /// <summary>Seconds for which the button to enter the game is locked after a press.</summary>
    const float LockTime = 5;

    /// <summary>Seconds to wait for the server's answer to the log-in.</summary>
    const float Patience = 15;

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
        Button_Help.Object.Active = DravUIManager.Instance.IsSdkButtonValid();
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

    /// <summary>True for distribution channels whose players may enter the game before the list of servers has arrived.</summary>
    public static bool AlwaysShowEnterUi() => SDK.Instance.IsAnyChannelOf(Deployment.Current.ChannelsAlwaysOpen);

    public void RefreshTxtVersion() => TxtVersion.Content = $"{AssetsMgtConst.CurrentVersion} Build:{AssetsMgtConst.BuildNum}";

    /// <summary>Shows a notice on the entrance screen, from the next frame on.</summary>
    public void ShowNotice(string content) => notice = content;

    /// <summary>Replaces the button to enter the game by one that opens the download page, for a client that is too old.</summary>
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

    /// <summary>Unlocks the button to enter the game, without changing its text.</summary>
    public void FreeEnter() => BtnEnterGame.IsLocked = false;

    /// <summary>Resets the button to enter the game after a failed log-in.</summary>
    public void UnlockEnter()
    {
        OnLetIn();
        FreeEnter();
        Text_EnterGame.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, Enter);
    }

    /// <summary>Stops the time limit for the log-in: the server has accepted the player.</summary>
    public void OnLetIn()
    {
        patience?.Cancel();
        patience = null;
    }

    /// <summary>
    /// Gives up the log-in after the time limit. A dead server is detected by its connection; this is for one that responds but never
    /// answers the log-in.
    /// </summary>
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

    /// <summary>Moves the progress bar. The length of the start is unknown, so the bar moves by itself and stops at 95 % until the end.</summary>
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
