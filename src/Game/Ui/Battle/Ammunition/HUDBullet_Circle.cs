using DravGame.Skill;
using Engine.Ui;

namespace DravGame.UI;

/// <summary>A circle that fills while the weapon is being loaded, and disappears some seconds after the weapon is loaded.</summary>
public sealed class HUDBullet_Circle : HUDBulletBase
{
    [Saved] Image? fore;
    [Saved] SceneObject? effect;
    [Saved] float delayTime = 5;

    float curDelayTime;
    bool isDelaying;

    public override void UpdateInfo()
    {
        if (Weapon is not { Ammo: { } ammo } weapon || fore is null) return;
        if (ammo.IsReloading)
        {
            Object.Active = true;
            VFixedPoint length = ReloadTime(weapon);
            fore.FillAmount = length > VFixedPoint.Zero ? (ammo.ReloadTimeElasped / length).ToFloat : 1;
            curDelayTime = delayTime;
            Flash(false);
        }
        else if (Object.Active) Flash(true);
        if (!isDelaying) return;
        curDelayTime -= Clock.FrameTime;
        if (curDelayTime > 0) return;
        Flash(false);
        Object.Active = false;
    }

    /// <summary>Seconds to load the weapon: the duration of the skill that loads it, or for a weapon without such a skill the time to cool down.</summary>
    VFixedPoint ReloadTime(SkillCondition weapon) =>
        weapon.ReloadSkillID > 0 && curChar!.GetSkillByID(weapon.ReloadSkillID) is { } reload ? reload.Info.ConsumeTime : weapon.Info.OverheatPunish;

    void Flash(bool isOn)
    {
        isDelaying = isOn;
        if (effect is not null) effect.Active = isOn;
    }
}
