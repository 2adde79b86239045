/*
 * Polls the focused character's main skill in OnFrame and changes the icon only when the skill id
 * differs from the last one, while count and mask are refreshed each time.
 */
using Engine.Ui;

namespace DravGame;

/// <summary>The main weapon in the row of skills: its icon and what is left in the magazine.</summary>
public sealed class WeaponToken : SceneComponent
{
    [Saved] Image icon = null!, mask = null!;
    [Saved] Text count = null!;

    NumberLabel? number;
    int skillId = -1;

    public override void OnFrame()
    {
        if (BattleEngine.Current?.GetFocusedCharacter()?.GetSkillBySlot(Character.MainSkillSlot) is not { } weapon) return;
        if (weapon.SkillID != skillId)
        {
            skillId = weapon.SkillID;
            icon.Sprite = SubWeaponJoystick.SkillIcon(weapon);
        }
        // A weapon without ammunition, or with a magazine of one shot, passes -1 instead of a
        // count.
        bool isCounted = weapon.Ammo is { } ammo && ammo.MaxAmmo > VFixedPoint.One;
        (number ??= new NumberLabel(count)).Show(isCounted ? weapon.Ammo!.CurAmmo.ToInt : -1);
        mask.Object.Active = weapon.Ammo is { IsUnlimited: false } magazine && (magazine.CurAmmo <= VFixedPoint.Zero || magazine.IsOverheat());
    }
}
