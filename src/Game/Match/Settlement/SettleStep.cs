using System;
using Kessbar;

namespace DravGame;

/// <summary>
/// Base of the steps that show the result of a match, one after another. The next step follows after a time, or when the script of the panel asks for it.
/// </summary>
public abstract class SettleStep : ExFsmState
{
    public const int ResultAnimation = 1, RankAnimation = 2, Reward = 3, BestPlayer = 4, FinishPanel = 5;

    /// <summary>Seconds after which a step of the result that has nothing to show gives way to the next step.</summary>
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

/// <summary>First step of the result, still in the arena: shows who has won.</summary>
public sealed class SettleResultAnimState : SettleStep
{
    /// <summary>Leaves the arena for the result scene. Also called when the panel with the cause of the player's death is closed.</summary>
    public static void LoadSettlementSceneAndNextState() => LoadScene(static () =>
    {
        // Offline matches other than lessons go straight to the last step, since the steps before it show what a server has granted.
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
            // No timer runs while a panel explains the player's death: the player goes on with a button of that panel.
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

/// <summary>Shows how the match has changed the player's rank.</summary>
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

/// <summary>Shows the experience and gold for the match.</summary>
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

/// <summary>Shows the best player of the match.</summary>
public sealed class SettleShowMVPState : SettleStep
{
    protected override void OnEnterState(object? param)
    {
        if (Mode is LevelMode.Team or LevelMode.Rank) Call("ShowMVPCtrl", "Awake");
        else GoOnAfter(AtOnce);
    }
}

/// <summary>Last step of the result: shows the table of all players, with the buttons to leave.</summary>
public sealed class SettleFinishPanelState : SettleStep
{
    protected override void OnEnterState(object? param) => Call("FinishCtrl", Mode == LevelMode.Survival ? "OnReturn" : "Awake");
}
