/*
 * Raises the reload alert for a main weapon; null ammo counts as empty.
 */
using DravGame.Skill;

namespace DravGame;

public sealed partial class TeachingModeNewAccount
{
    static void AlertWhenEmpty(SkillCondition skill)
    {
        if (skill.IsMainWeapon() && !(skill.Ammo?.CurAmmo > VFixedPoint.Zero)) ReloadGunAlert.instance.Live()?.Show(skill.Ammo);
    }
}
