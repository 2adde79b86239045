using DravGame.Framework;
using Engine.Ui;
using Kessbar;

namespace DravGame;

/// <summary>Lives for the whole run and ticks what does.</summary>
[FrameOrder(-100)]
public sealed partial class MainLoop : SingletonBehaviour<MainLoop>
{
    const float fFPSUpdateInterval = 0.5f;

    float fFastInterval;
    int iFrames;
    bool mSwitchAccount, mUserCancelAccount, mNeedRefleshBind;

    /// <summary>Figures for those who work on the game.</summary>
    [NotSaved] public bool ShowDebugInfo = true;

    /// <summary>The scripts have started.</summary>
    [NotSaved] public bool IsInitialized;

    public Ctrl ctrl { get; } = new();
    public TimerMgr Timer { get; set; } = new();

    /// <summary>Rendered frames a second, measured twice a second.</summary>
    public float FPS { get; private set; }

    public override void OnFirstFrame()
    {
        MDebug.Log("MainLoop Start:" + Clock.RealTime);
        Object.KeptAcrossScenes = true;
        Pointers.DragThreshold = 0;
        Object.Add<VoiceManager>();
        ctrl.changeProc(E_ProcType.PROC_START);
        MessageManager.RegistMessage(MessageLocal.SwitchAccount, OnSwitchAccount);
        MessageManager.RegistMessage(MessageLocal.UserCancelAccount, OnUserCancelAccount);
    }

    public override void OnDestroyed()
    {
        MessageManager.UnRegistMessage(MessageLocal.SwitchAccount, OnSwitchAccount);
        MessageManager.UnRegistMessage(MessageLocal.UserCancelAccount, OnUserCancelAccount);
        base.OnDestroyed();
    }

    public void ChangeProcState(E_ProcType type) => ctrl.changeProc(type);

    /// <summary>Whatever wants to sign in anew leaves the rest of the frame out.</summary>
    public override void OnFrame()
    {
        if (mSwitchAccount)
        {
            mSwitchAccount = false;
            Logout();
            return;
        }
        if (mUserCancelAccount)
        {
            mUserCancelAccount = false;
            SDK.Ins.StartLogin();
            return;
        }
        if (mNeedRefleshBind) Util.CallMethod("SettingCtrl", "RefreshBind", []);
        mNeedRefleshBind = false;
        float delta = Clock.FrameTime;
        ctrl.Update();
        Timer.OnUpdate(delta);
        GameProcessManager.Instance.Update(delta);
        SampleFrameRate(Clock.RealTime);
    }

    /// <summary>Lets go of everything that belongs to the account, and tells the game server.</summary>
    public void Logout()
    {
        MiscValues.ClearAll();
        GameProcessManager.Instance.AbortAllProcesses();
        Lockstep.Instance.Close();
        DravNetworkManager.Instance.Logout();
    }

    /// <summary>Ends the match at once, with one side or the other as the winner.</summary>
    public void ForceSettlement()
    {
        if (LockstepManager.GetBattleEngine()?.MapScript is { } rules) rules.WinnerCamp = Chance.Range(1, 3);
        MessageManager.ExecuteMessage(MessageLocal.RequestExitBattle);
    }

    public void OnSwitchAccount(Message message) => mSwitchAccount = true;
    public void OnUserCancelAccount(Message message) => mUserCancelAccount = true;

    /// <summary>The account has been bound: the settings show it with the next frame.</summary>
    public void OnRefreshBind(Message message) => mNeedRefleshBind = true;

    /// <summary>Real time: a slowed down match is drawn no slower.</summary>
    void SampleFrameRate(float now)
    {
        iFrames++;
        float elapsed = now - fFastInterval;
        if (elapsed <= fFPSUpdateInterval) return;
        FPS = iFrames / elapsed;
        iFrames = 0;
        fFastInterval = now;
        GameSetting.Ins.Update(elapsed, FPS);
    }
}
