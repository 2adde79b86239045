using Engine.Visuals;

namespace DravGame;

// Shows a ring that shrinks until the generator creates its next items.
public sealed partial class RunesGenerator
{
    HUDAreaCoolDown? hudCd;

    /// <summary>True when the parent object has a mesh, as a pedestal does. The parent is then saved and placed together with the generator.</summary>
    public bool IsOnPedestal => Placement.Parent?.Object.Get<MeshView>() is not null;

    void CreateHud()
    {
        if (!IsShowCd || MapDataPresentation.Instance.HudMgr is not { } hud) return;
        hudCd = hud.CreateHudSceneObject("Prefabs/UI/AreaCoolDownHUD.prefab", Placement, Object.Above<MeshView>()) as HUDAreaCoolDown;
        hudCd?.SetColor(ShowColor);
    }

    void RefreshHud(bool isShown, float progress)
    {
        if (hudCd.Live() is not { } ring) return;
        ring.SetActive(isShown);
        ring.SetCdProgress(progress);
    }
}
