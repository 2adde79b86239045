using System.Collections.Generic;
using Assets.Scripts.AssetsExt;
using DravGame.Framework;
using DravNet;
using Engine.Platform;
using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>Root of the client: lives for the whole run, and updates all other objects that do.</summary>
[FrameOrder(-100)]
public sealed partial class MainLoop : SingletonBehaviour<MainLoop>
{
    const float fFPSUpdateInterval = 0.5f;

    double fastInterval;
    int frames;
    volatile bool switchesAccount, hasCancelledAccount, needsRefreshBind;

    /// <summary>Value of <see cref="Clock.RealTime"/> at which to report the log-in to the account service; null when no report is due.</summary>
    float? TimeCallForQuor;

    /// <summary>Procedure with which the client starts; null for none.</summary>
    [NotSaved] public E_ProcType? FirstProcedure;

    /// <summary>Whether to show developers the frame rate and other measurements.</summary>
    [NotSaved] public bool ShowDebugInfo = true;

    /// <summary>True when the scripts have started.</summary>
    [NotSaved] public bool IsInitialized;

    /// <summary>True when the service is closed and players cannot sign in.</summary>
    [NotSaved] public bool IsServerStop;

    /// <summary>Version record of the patch server; null until it has arrived.</summary>
    [NotSaved] public AssetVersion? AssetVersion;

    public VersionConfig VersionConfig { get; } = new();
    public Ctrl ctrl { get; } = new();
    public TimerMgr Timer { get; set; } = new();

    /// <summary>Rendered frames per second, measured twice a second.</summary>
    public float FPS { get; private set; }

    public override void OnFirstFrame()
    {
        MDebug.Log("MainLoop Start:" + Clock.RealTime);
        Object.KeptAcrossScenes = true;
        Pointers.DragThreshold = 0;
        Object.Add<VoiceManager>();
        if (FirstProcedure is { } first) ctrl.changeProc(first);
        SDK.Instance.onBindFinishEvent += OnBindFinished;
        SDK.Instance.onAuthorityFinishEvent += OnAuthorityFinished;
        MessageManager.RegistMessage(MessageLocal.SwitchAccount, OnSwitchAccount);
        MessageManager.RegistMessage(MessageLocal.UserCancelAccount, OnUserCancelAccount);
    }

    public override void OnDestroyed()
    {
        SDK.Instance.onBindFinishEvent -= OnBindFinished;
        SDK.Instance.onAuthorityFinishEvent -= OnAuthorityFinished;
        MessageManager.UnRegistMessage(MessageLocal.SwitchAccount, OnSwitchAccount);
        MessageManager.UnRegistMessage(MessageLocal.UserCancelAccount, OnUserCancelAccount);
        base.OnDestroyed();
    }

    public void ChangeProcState(E_ProcType type) => ctrl.changeProc(type);

    /// <summary>Updates the client. A frame in which the player changes the account does nothing else.</summary>
    public override void OnFrame()
    {
        if (TimeCallForQuor < Clock.RealTime)
        {
            MDebug.Log("role_login needReportForQuor");
            ProcLogin.Report("role_login");
            TimeCallForQuor = null;
        }
        if (switchesAccount)
        {
            switchesAccount = false;
            Logout();
            return;
        }
        if (hasCancelledAccount)
        {
            hasCancelledAccount = false;
            SDK.Instance.StartLogin();
            return;
        }
        if (needsRefreshBind) Util.CallMethod("SettingCtrl", "RefreshBind", []);
        needsRefreshBind = false;
        float delta = Clock.FrameTime;
        ctrl.Update();
        Timer.OnUpdate(delta);
        GameProcessManager.Instance.Update(delta);
        DravUIManager.Instance.AskNext();
        SampleFrameRate(Clock.RealSeconds);
    }

    /// <summary>
    /// Ends everything that belongs to the account, and logs out: at the gateway during the account service's log-in, later at the game server.
    /// </summary>
    public void Logout()
    {
        MiscValues.ClearAll();
        GameProcessManager.Instance.AbortAllProcesses();
        Lockstep.Instance.Close();
        if (ctrl.CurrProcType != E_ProcType.PROC_SDK) DravNetworkManager.Instance.Logout();
        else _ = new WebRequest($"http://{AppConst.SocketIP}/gateway.action",
            new Dictionary<string, string> { ["op"] = "logout", ["app_uid"] = VersionConfig.AppUid });
    }

    public void ReportLoginAfter(float seconds) => TimeCallForQuor = Clock.RealTime + seconds;

    /// <summary>Ends the match at once, with camp 1 or 2 as the winner, at random.</summary>
    public void ForceSettlement()
    {
        if (BattleEngine.Current?.MapScript is { } rules) rules.WinnerCamp = Chance.Range(1, 3);
        MessageManager.ExecuteMessage(MessageLocal.RequestExitBattle);
    }

    public void OnSwitchAccount(Message message) => switchesAccount = true;
    public void OnUserCancelAccount(Message message) => hasCancelledAccount = true;

    /// <summary>Called when the account has been bound to a log-in type. The settings panel shows that from the next frame on.</summary>
    public void OnRefreshBind(Message message) => needsRefreshBind = true;

    void OnBindFinished(bool success)
    {
        if (!success) return;
        needsRefreshBind = true;
        TaskModule.Instance.SendBindTask();
    }

    static void OnAuthorityFinished(bool success)
    {
        if (success) TaskModule.Instance.SendTrueNameTask();
    }

    /// <summary>Measures the frame rate in real time, since a slowed down match is drawn no slower.</summary>
    void SampleFrameRate(double now)
    {
        frames++;
        float elapsed = (float)(now - fastInterval);
        if (elapsed <= fFPSUpdateInterval) return;
        FPS = frames / elapsed;
        frames = 0;
        fastInterval = now;
        GameSetting.Instance.Update(elapsed, FPS);
    }
}
