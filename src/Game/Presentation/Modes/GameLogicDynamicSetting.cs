namespace DravGame;

/// <summary>Offers lighter graphics when the picture has stuttered for a while. Once in a match.</summary>
public sealed class GameLogicDynamicSetting : GameLogicBase
{
    const int LowFrameRate = 20, LowRenderLevel = 0, LowHd = 0, LowFpsRate = 1, Offer = 4;
    const float CheckSecs = 5;

    bool canCheckFps, hasShownTips;
    float lowRateSecs;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        MessageManager.RegistMessage(MessageLocal.LoadingStatusChange, OnLoadingStatusChange);
    }

    public override void OnDestroy()
    {
        MessageManager.UnRegistMessage(MessageLocal.LoadingStatusChange, OnLoadingStatusChange);
        base.OnDestroy();
    }

    public override void OnUpdate(VFixedPoint dt)
    {
        if (!canCheckFps || hasShownTips || BackKey.IsMenuOpen || DravUIManager.Instance.m_BattleMainUI.Live()?.RootBag is { Active: true }) return;
        if (MainLoop.Instance is { FPS: < LowFrameRate })
        {
            lowRateSecs += dt.ToFloat;
            if (lowRateSecs < CheckSecs) return;
            HandleLowFpsRate();
        }
        lowRateSecs = 0;
    }

    void HandleLowFpsRate()
    {
        GameSetting settings = GameSetting.Instance;
        // Detail and resolution are at their lowest. Only the limit of the frame rate is left, and lowering that does not make a slow picture faster.
        if (settings is { IRenderLevel: LowRenderLevel, HasSparePixels: false }) return;
        hasShownTips = true;
        ConfirmPanel.Show("", StringMgr.GetStrByID(eStringTypeEnum.Tips, Offer), () =>
        {
            (settings.IRenderLevel, settings.IHDMode, settings.IFPSRate) = (LowRenderLevel, LowHd, LowFpsRate);
            settings.SaveConfig();
        }, static () => { });
    }

    void OnLoadingStatusChange(Message message)
    {
        // Recordings can play up to 16 times as fast, and stutter then with any graphics.
        if (Engine.Type == LevelType.Replay) return;
        if (MainLoop.Instance?.ctrl.CurrProcType == E_ProcType.PROC_GAME && !message.GetParam<bool>(0)) canCheckFps = true;
    }
}
