namespace DravGame;

// Shows the panel for a player whose hero has fallen while team-mates go on.
public partial class SurvivalMode
{
    const string WatchPanel = GameConst.UITeamOnlooker;

    SceneObject? survivalWatch, survivalWatchDeathTeach;

    void Watch()
    {
        if (Engine.Type != LevelType.Normal || survivalWatch is not null || DravUIManager.Instance.m_BattleMainUI.Live() is not { } hud) return;
        survivalWatch = hud.LoadPrefabPanel(WatchPanel, hud.Object, true);
        survivalWatchDeathTeach = UISurvivalDeathTeaching.CreateIfRequired(-1, false, true, true, false);
    }

    void CloseWatch()
    {
        ZolvUtils.SafeDestroy(survivalWatch.Live());
        ZolvUtils.SafeDestroy(survivalWatchDeathTeach.Live());
    }
}
