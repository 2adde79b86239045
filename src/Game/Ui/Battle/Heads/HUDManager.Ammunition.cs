/*
 * Keeps at most one ammunition bar, held in curBulletCtrl, under the head bar of the main
 * character. A hero who joins, a newly attached main weapon and a change of the viewed hero lead
 * to ShowAmmunition, which builds the bar for the hero's slot or removes it. UpdateHUD then
 * refreshes it while the head bar is visible.
 */
using DravGame.Skill;
using DravGame.UI;
using Engine.Ui;
using Pellmar;

namespace DravGame;

// Shows the ammunition of the player's own hero at its head bar.
public sealed partial class HUDManager
{
    const string NoBar = "HUD_Bullet_None";

    HUDBulletBase? curBulletCtrl;

    /// <summary>Replaces the ammunition bar of the player's hero by the one for the skill in a slot. Some skills have none.</summary>
    public void InitMainCharBulletUI(CharacterHeadUI hud, int slot)
    {
        // The old bar goes first, so each early return below leaves the hero without a bar instead
        // of with that of the former skill.
        GCWeapUI(hud);
        if (hud.Character is not { } character || character.GetSkillBySlot(slot) is not { } skill) return;
        string type = TableSkillScriptable.Get()?.GetData(skill.SkillID)?.WeaponHudType ?? "";
        if (type is "" or NoBar) return;
        SceneObject? bar = HUDBulletPool.GetFromPools(type) ?? TemplateHelper.InstantiateAndReset($"Prefabs/UI/HUD/{type}.prefab", Placement);
        if (bar?.Get<HUDBulletBase>() is not { } control)
        {
            MDebug.LogError("Init BulletUI Error : " + type);
            return;
        }
        bar.Active = true;
        curBulletCtrl = control;
        bar.Placement.SetParent(hud.HPRectTrans);
        if (bar.Placement is RectPlacement rect) rect.AnchoredPosition = control.initLocalPos;
        bar.Placement.LocalScale = Vec3.One;
        if (hud.expInfoRoot is { } exp)
        {
            exp.AnchoredPosition = control.initLoaclExpPos;
            // The last place among the siblings, index 3 of four, draws the experience display
            // over the new bar.
            exp.Index = hud.HPRectTrans.Children.Count - 1;
        }
        control.Init(character, slot, type);
    }

    public void GCWeapUI(CharacterHeadUI hud)
    {
        curBulletCtrl.Live()?.OnGC();
        curBulletCtrl = null;
    }

    void OnAddPlayer(Character hero) => ShowAmmunition(hero);

    void OnDeletePlayer(Character hero)
    {
        if (hero.IsMainChar && FindHeadUI(hero) is { } hud) GCWeapUI(hud);
    }

    void OnChangeSkill(SkillCondition skill)
    {
        if (skill.IsMainWeapon()) ShowAmmunition(skill.Owner);
    }

    void ShowAmmunition(Character? hero)
    {
        if (hero is not { IsMainChar: true } || FindHeadUI(hero) is not { } hud) return;
        // A slot of 0 or less means no bar, just like missing UI data.
        if (hero.Info.UI is { BulletHudSlot: > 0 and var slot }) InitMainCharBulletUI(hud, slot);
        else GCWeapUI(hud);
    }
}
