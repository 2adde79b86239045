using Pellmar;

namespace DravGame;

/// <summary>The elements above a character and around its feet: head bar, halo, and the areas of its buffs.</summary>
public partial class HudComponent(Character owner) : CharComponent(owner, ComponentType.Hud)
{
    CharacterHeadUI? headUi;
    CharacterIOGizmo? ioGizmo;
    CharacterBuffGizmo? buffGizmo;

    public CharacterHeadUI? HeadUi => headUi.Live();
    public CharacterIOGizmo? IoGizmo => ioGizmo.Live();

    public override void Init()
    {
        if (Owner.Actor.Live() is not { } actor) return;
        if (Owner.Type != CharacterType.Virtual)
        {
            HangHeadBar(actor);
            SceneObject? root = MapDataPresentation.Instance.RootHalo.Live();
            if (Owner.Type == CharacterType.Player && HasHalo)
            {
                ioGizmo = PoolManager.Instance.Create<CharacterIOGizmo>(GameConst.UIDefaultIohalo, null, Vec3.Zero, Quat.Identity, root);
                ioGizmo?.SetActor(actor);
            }
            buffGizmo = PoolManager.Instance.Create<CharacterBuffGizmo>(GameConst.UIDefautlBuffGizmo, null, Vec3.Zero, Quat.Identity, root);
        }
        RefreshHud();
    }

    /// <summary>Updates head bar and halo after a change of side, level or life.</summary>
    public void RefreshHud()
    {
        HeadUi?.ResetHeadUI(Owner);
        IoGizmo?.UpdateIOGizmo();
    }

    public void SetHeadUiInGrass(bool visible) => HeadUi?.SetInGrassVisible(visible);

    /// <summary>Shows the item's name over the player's own hero while the hero uses it.</summary>
    public void OnUseItem(Item item, int skillId)
    {
        if (Owner.IsMainChar && HeadUi is { Object.ActiveInScene: true } bar) bar.StartSkillCastHint(item.GetName(), skillId);
    }

    /// <summary>Shows or hides the mark above a character that tells that the character's player is looking into the bag.</summary>
    public void ShowOpenBag(bool isOpen)
    {
        if (HeadUi?.hintViewBag.Live() is { } hint) hint.Active = isOpen;
    }

    /// <summary>Shows the mark that a buff draws around its carrier.</summary>
    public void PlayBuffGizmo(Skill.BuffInstance buff) => buffGizmo.Live()?.PlayGizmo(buff);

    public void StopBuffGizmo(Skill.BuffInstance buff) => buffGizmo.Live()?.StopGizmo(buff);

    public override void OnDestroy()
    {
        HeadUi?.Destory();
        if (IoGizmo is { } halo)
        {
            halo.Release();
            halo.SetActor(null);
        }
        buffGizmo.Live()?.Release();
        headUi = null;
        ioGizmo = null;
        buffGizmo = null;
    }

    bool HasHalo => TableMapUIScriptable.Get()?.GetData(Owner.Engine.MapConfig?.MapMode ?? 0)?.IsHalo == true;

    void HangHeadBar(CharacterActor actor)
    {
        if (TableCharacterScriptable.Get()?.GetData(Owner.CharacterID) is not { HUD.Length: > 0 } row) return;
        if (TemplateHelper.InstantiateAndReset(row.HUD, actor.Placement) is not { } bar) return;
        bar.Placement.LocalPosition = Vec3.Up * (row.HpBarHeight.ToFloat * 2);
        bar.Placement.LocalScale = Vec3.One;
        headUi = bar.Get<CharacterHeadUI>();
    }
}
