using System;
using DravGame.Skill;
using Engine.Ui;

namespace DravGame.UI;

/// <summary>
/// Shows the ammunition of the player's weapon below the hero's head bar. The weapon names the template of this bar; the <see cref="HUDManager"/> creates it,
/// and updates it whenever it places the head bar.
/// </summary>
public abstract class HUDBulletBase : SceneComponent
{
    /// <summary>Position of the ammunition bar in the head bar, in canvas units.</summary>
    public Vec2 initLocalPos;
    /// <summary>Position of the experience bar in the head bar while this ammunition bar is shown, in canvas units.</summary>
    public Vec2 initLoaclExpPos;

    HUDManager? hudManager;

    protected Character? curChar { get; private set; }
    protected string curType { get; private set; } = "";
    protected RectPlacement? rectTrans { get; private set; }

    /// <summary>Slot of the skill whose ammunition is shown.</summary>
    public int Slot { get; private set; }

    public HUDManager? HUDManager => hudManager = hudManager.Live() ?? MapDataPresentation.Instance.HudMgr;

    /// <summary>The skill whose ammunition is shown. Null while the hero has no weapon for a moment; the bar then stays as it is.</summary>
    protected SkillCondition? Weapon => curChar?.GetSkillBySlot(Slot);

    public virtual void Init(Character mainChar, int slot, string type)
    {
        (curType, curChar, Slot) = (type, mainChar, slot);
        rectTrans = Placement as RectPlacement;
        Object.Active = true;
        if (rectTrans is not null) rectTrans.AnchoredPosition3D = rectTrans.AnchoredPosition;
        Placement.LocalRotation = Quat.Identity;
        Placement.LocalScale = Vec3.One;
    }

    public virtual void UpdateInfo() { }

    /// <summary>Returns the ammunition bar to its pool.</summary>
    public virtual void OnGC()
    {
        HUDBulletPool.Recyle(curType, Object);
        curChar = null;
        curType = "";
    }

    /// <summary>Share of the magazine that is loaded, or how far a shot is charged, from 0 to 1. Always 1 for a weapon without a magazine.</summary>
    protected static float AmmoValue(SkillCondition weapon, Ammo ammo)
    {
        if (weapon.Info.MaxChargeTime != VFixedPoint.Zero) return weapon.Skill?.Script.AimTimeRatio.ToFloat ?? 0;
        return ammo.MaxAmmo > VFixedPoint.Zero ? Math.Clamp(ammo.CurAmmo.ToFloat / ammo.MaxAmmo.ToFloat, 0, 1) : 1;
    }
}
