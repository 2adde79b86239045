namespace DravGame;

/// <summary>The bar above an area that is being used, and the ring above an area that cannot be used for a while.</summary>
sealed class AreaGauge
{
    readonly HUDAreaOccupyProgress? bar;
    readonly HUDAreaCoolDown? ring;

    public AreaGauge(BaseArea area, BattleEngine engine)
    {
        if (!engine.RunWithScene) return;
        if (MapDataPresentation.Instance.HudMgr is not { } hud)
        {
            MDebug.LogError("HudManager is null!!");
            return;
        }
        bar = hud.CreateHudSceneObject("Prefabs/UI/AreaOccupyProgressHUD.prefab", area.Placement, null) as HUDAreaOccupyProgress;
        ring = hud.CreateHudSceneObject("Prefabs/UI/AreaCoolDownHUD.prefab", area.Placement, null) as HUDAreaCoolDown;
        ShowProgress(null);
        ShowRest(null);
    }

    /// <param name="share">Progress of the use of the area, from 0 to 1. Null hides the bar.</param>
    public void ShowProgress(float? share)
    {
        if (bar.Live() is not { } shown) return;
        shown.SetActive(share is not null);
        if (share is { } progress) shown.SetProgress(progress);
    }

    public void ShowRest(float? share)
    {
        if (ring.Live() is not { } shown) return;
        shown.SetActive(share is not null);
        if (share is { } progress) shown.SetCdProgress(progress);
    }
}
