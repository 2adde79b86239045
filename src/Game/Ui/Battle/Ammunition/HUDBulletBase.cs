using System;
using DravGame.Skill;
using Engine.Ui;

namespace DravGame.UI;

/// <summary>
/// What is left in the player's weapon, under the hero's head bar. The weapon names the template; the
/// <see cref="HUDManager"/> brings the bar in and has it updated whenever it places the head bar.
/// </summary>
public abstract class HUDBulletBase : SceneComponent
{
    /// <summary>Places in the head bar: of this bar, and of the experience, which makes room for it.</summary>
    public Vec2 initLocalPos, initLoaclExpPos;

    HUDManager? hudManager;

    protected Character? curChar { get; private set; }
    protected string curType { get; private set; } = "";
    protected RectPlacement? rectTrans { get; private set; }

    /// <summary>Slot of the skill that it shows.</summary>
    public int Slot { get; private set; }

    public HUDManager? HUDManager => hudManager = hudManager.Live() ?? MapDataPresentation.Instance.HudMgr;

    /// <summary>A weapon may be gone for a moment: the bar then stays as it is.</summary>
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

    /// <summary>Called when it goes back to its pool.</summary>
    public virtual void OnGC()
    {
        HUDBulletPool.Recyle(curType, Object);
        curChar = null;
        curType = "";
    }

    /// <summary>What is loaded, or how far the shot is charged. 0 to 1; a weapon without a magazine is always full.</summary>
    protected static float AmmoValue(SkillCondition weapon, Ammo ammo)
    {
        if (weapon.Info.MaxChargeTime != VFixedPoint.Zero) return weapon.Skill?.Script.AimTimeRatio.ToFloat ?? 0;
        return ammo.MaxAmmo > VFixedPoint.Zero ? Math.Clamp(ammo.CurAmmo.ToFloat / ammo.MaxAmmo.ToFloat, 0, 1) : 1;
    }
}
