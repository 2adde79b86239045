using Pellmar;

namespace DravGame;

/// <summary>What a player sees whose hero has fallen while his team-mates go on.</summary>
public partial class SurvivalMode
{
    const string WatchPanel = GameConst.UITeamOnlooker;

    SceneObject? _survivalWatch, _survivalWatchDeathTeach;

    void Watch()
    {
        if (Engine.Type != LevelType.Normal || _survivalWatch is not null || DravUIManager.Ins.m_BattleMainUI.Live() is not { } hud) return;
        _survivalWatch = TemplateHelper.InstantiateAndReset(WatchPanel, hud.Placement);
        _survivalWatchDeathTeach = UISurvivalDeathTeaching.CreateIfRequired(-1, false, true, true, false);
    }

    void CloseWatch()
    {
        ZolvUtils.SafeDestroy(_survivalWatch.Live());
        ZolvUtils.SafeDestroy(_survivalWatchDeathTeach.Live());
    }
}
