using System;
using DravGame.Skill;
using Engine.Content;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

// What a skill's button shows: the skill's icon, its remaining shots, and the time until the next one.
public sealed partial class SubWeaponJoystick
{
    /// <summary>Colour of the icon of a skill or an item that the hero cannot use now although it is ready.</summary>
    internal static readonly Colour Unusable = Colour.Hex("#8A93A6");

    /// <summary>Radial fill of the skill's icon. Fills with the energy for an ultimate; empties during the cooldown for all other skills.</summary>
    [Saved] Image Reload = null!;

    /// <summary>Covers the icon while the skill lacks energy or shots.</summary>
    [Saved] Image Mask = null!;

    /// <summary>Energy in per cent for an ultimate, seconds until the next shot for all other skills. Empty while the skill is ready.</summary>
    [Saved] Text AmmoAmount = null!;

    [Saved] Image WeaponIcon = null!;

    /// <summary>Effect that plays when the skill becomes ready again.</summary>
    [Saved] SceneObject? effectCDFinish;
    /// <summary>Effect that plays when the skill is cast.</summary>
    [Saved] SceneObject? effectClickSkill;

    Placement? countTrans;
    NumberLabel amount = null!;
    NumberLabel? count;
    string currentWeaponIcon = "";

    /// <summary>Sets the button up for the hero's skill. Returns false when the hero has none in this slot.</summary>
    bool DoInit(Character character)
    {
        if (SkillOf(character) is not { } skill) return false;
        Object.Active = true;
        skillSlot = skill.DefaultSlot;
        if (skill.Define.ButtonSprite != currentWeaponIcon)
        {
            currentWeaponIcon = skill.Define.ButtonSprite;
            WeaponIcon.Sprite = SkillIcon(skill);
        }
        bool showsCount = skill.Ammo is { } ammo && MathF.Round(ammo.MaxAmmo.ToFloat) > 1 && skill.Info.WeaponType != WeaponType.AutomaticUnlimit;
        if (countTrans is not null) countTrans.Object.Active = showsCount;
        return true;
    }

    /// <summary>Returns the icon of a skill. One that has not been drawn yet is replaced by a plate with the skill's initials.</summary>
    internal static Sprite? SkillIcon(SkillCondition skill) =>
        DravUIUtility.GetSpriteFromSheet(skill.Define.ButtonSprite) ?? Store.Load<Sprite>(skill.Define.ButtonSprite);

    void UpdateRegainTime(Character character)
    {
        if (SkillOf(character) is not { } skill) return;
        if (skill.Info.EnergyPerAtk > VFixedPoint.Zero) ShowEnergy(skill.Owner.Info.Energy, skill.Info.EnergyPerAtk);
        else if (skill.Ammo is { } ammo) ShowAmmo(skill, ammo);
        if (effectCDFinish is not null) effectCDFinish.Active = isCoolDownFinished;
        Mask.Object.Active = !isCoolDownFinished;
        WeaponIcon.Colour = isCoolDownFinished && !IsSkillCanCast ? Unusable : Colour.White;
    }

    void ShowEnergy(VFixedPoint energy, VFixedPoint needed)
    {
        isCoolDownFinished = energy >= needed;
        float share = energy.ToFloat / needed.ToFloat;
        Reload.FillAmount = share;
        amount.Show(isCoolDownFinished ? -1 : (int)(share * 100), "{0}%");
    }

    void ShowAmmo(SkillCondition skill, Ammo ammo)
    {
        bool isFull = ammo.CurAmmo == ammo.MaxAmmo || ammo.IsUnlimited;
        isCoolDownFinished = isFull || ammo.CurAmmo > VFixedPoint.Zero;
        // Skills that run on fuel have no cooldown to show.
        if (skill.Info.WeaponType == WeaponType.AutomaticUnlimit) return;
        Reload.FillAmount = isFull ? 0 : ammo.GetCdPercent().ToFloat;
        count?.Show(ammo.CurAmmo.ToInt);
        VFixedPoint left = ammo.LeftRegainTime;
        if (isCoolDownFinished || left >= VFixedPoint.One) amount.Show(isCoolDownFinished ? -1 : left.ToInt);
        else amount.Show((left * 10 + VFixedPoint.Half).ToInt, "{0:0\\.0}");
    }

    void OnPropertyMod(UIEventModSkill change)
    {
        if (FocusedCharacter is { } hero) DoInit(hero);
    }

    void OnSkillAttached(SkillCondition skill)
    {
        if (skill.Owner.IsMainChar && skill.Slot == WeaponSlot) DoInit(skill.Owner);
    }

    void OnEnterAttack(SkillCondition skill)
    {
        if (skill.Slot == skillSlot) effectClickSkill.Restart();
    }

    /// <summary>Plays an effect on the skill's button when the skill has regained a shot.</summary>
    void PlayUIEffect_02(int slot)
    {
        if (slot == skillSlot && FocusedCharacter?.GetSkillBySlot(slot) is { } skill && skill.Info.WeaponType != WeaponType.AutomaticUnlimit)
            effectCDFinish.Restart();
    }
}
