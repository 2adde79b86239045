using System;
using Kessbar;

namespace DravGame;

/// <summary>
/// A step in which the player is shown the result. It goes on by itself after a time, or when the script of its panel says so.
/// </summary>
public abstract class SettleStep : ExFsmState
{
    public const int ResultAnimation = 1, RankAnimation = 2, Reward = 3, BestPlayer = 4, FinishPanel = 5;

    /// <summary>For steps that have nothing to show.</summary>
    protected const float AtOnce = 0.1f;

    float stateTime, time;
    bool autoSwitch;

    protected static SettlementSystem Result => SettlementSystem.Instance;
    protected static LevelMode Mode => (LevelMode)Result.m_LevelMode;

    internal static void LoadScene(Action loaded) =>
        SceneLoader.Instance.Live()?.LoadSceneTransitLoading(() => loaded(), "Settlement");

    internal static void HideHud()
    {
        if (DravUIManager.Instance.m_BattleMainUI.Live() is { } hud) hud.Object.Active = false;
    }

    protected void GoOnAfter(float seconds) => (stateTime, time, autoSwitch) = (seconds, 0, true);

    protected virtual void GoOn() => Result.SwitchNextState();

    protected override void OnUpdate()
    {
        if (!autoSwitch || (time += Clock.FrameTime) <= stateTime) return;
        autoSwitch = false;
        GoOn();
    }

    protected static void Call(string module, string function, params object?[] args) => Util.CallMethod(module, function, args);
}

/// <summary>Still in the arena: who has won.</summary>
public sealed class SettleResultAnimState : SettleStep
{
    /// <summary>Also for the panel that tells of what the player died, when it is closed.</summary>
    public static void LoadSettlementSceneAndNextState() => LoadScene(static () =>
    {
        // The steps between tell of what a server grants.
        if (SettlementSystem.IsOffline && Mode != LevelMode.Teaching) Result.ShowResult();
        else Result.SwitchNextState();
    });

    protected override void OnEnterState(object? param)
    {
        DravNet.NetManager.UdpClose();
        MainUI? hud = DravUIManager.Instance.m_BattleMainUI.Live();
        bool isLeft = LockstepManager.Instance.Live() is { IsForceEnd: true };
        if (Mode == LevelMode.Teaching) GoOnAfter(SettlementTimeSettings.settleResultAnimTeachingStateDuration);
        else if (Mode == LevelMode.Survival)
        {
            // The panel that tells of what the player died has a key for it.
            if (!SurvivalDeathTeaching.shouldShowTeaching) GoOnAfter(SettlementTimeSettings.settleResultAnimStateDuration);
            hud?.ShowIOFinishPanel(Result.BattleIOFocusPlayerRank);
        }
        else if (isLeft || Result.Renege && Mode == LevelMode.IO) LoadScene(static () => Result.ShowResult());
        else
        {
            GoOnAfter(SettlementTimeSettings.settleResultAnimStateDuration);
            if (Mode == LevelMode.IO) hud?.ShowIOFinishPanel(Result.BattleIOFocusPlayerRank);
            else hud?.ShowResultTips(Result.BattleResultWinCamp);
        }
    }

    protected override void GoOn() => LoadSettlementSceneAndNextState();
}

/// <summary>What the match has changed of the player's rank.</summary>
public sealed class SettleRankAnimState : SettleStep
{
    protected override void OnEnterState(object? param)
    {
        if (Mode == LevelMode.Teaching)
        {
            if (DravUIManager.Instance.UIRoot is null) return;
            Call("SkinDetailInfoCtrl", "SetNewPlayerSettle");
            Call("SkinDetailInfoCtrl", "ShowPanel", 3, 1);
        }
        else if (Mode == LevelMode.Survival && !Result.Renege)
        {
            SettlementSystem.NameBest();
            Call("ShowMVPCtrl", "Awake");
            Call("ShowMVPCtrl", "OnSurvivalSettle");
        }
        else if (Mode == LevelMode.Rank)
        {
            if (DravNetworkManager.Instance.MainSocketPlayer is { } player && player.faction == Result.BattleResultWinCamp)
                Call("RankFinishCtrl", "SetValue", player.rankLevel, player.rankLevel + 1);
            Call("RankFinishCtrl", "Awake");
        }
        else GoOnAfter(AtOnce);
    }
}

/// <summary>Experience and gold.</summary>
public sealed class SettleRewardState : SettleStep
{
    protected override void OnEnterState(object? param)
    {
        HideHud();
        DravUIManager.Instance.SetLoadingPanelActive(false);
        if (Mode == LevelMode.Teaching) Call("FinishRewardCtrl", "SetNewPlayerSettle");
        Call("FinishRewardCtrl", "Awake");
    }
}

/// <summary>The best player of the match.</summary>
public sealed class SettleShowMVPState : SettleStep
{
    protected override void OnEnterState(object? param)
    {
        if (Mode is LevelMode.Team or LevelMode.Rank) Call("ShowMVPCtrl", "Awake");
        else GoOnAfter(AtOnce);
    }
}

/// <summary>The table of all players, and the way out.</summary>
public sealed class SettleFinishPanelState : SettleStep
{
    protected override void OnEnterState(object? param) => Call("FinishCtrl", Mode == LevelMode.Survival ? "OnReturn" : "Awake");
}
