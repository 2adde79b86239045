using System;
using DravGame.Skill;
using Engine.Content;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

// The token: the skill's icon, its shots, and how long until the next one.
public sealed partial class SubWeaponJoystick
{
    static readonly Colour unusable = Colour.Hex("#8A93A6");

    /// <summary>Of an ultimate it fills with the energy, of all others it empties with the wait.</summary>
    [Saved] Image Reload = null!;

    /// <summary>Over the icon while there is nothing to cast with.</summary>
    [Saved] Image Mask = null!;

    /// <summary>Seconds of the wait, or the percentage of the energy.</summary>
    [Saved] Text AmmoAmount = null!;

    [Saved] Image WeaponIcon = null!;

    /// <summary>The first begins when the skill is ready again, the other when it is cast.</summary>
    [Saved] SceneObject? effectCDFinish, effectClickSkill;

    Placement? countTrans;
    NumberLabel amount = null!;
    NumberLabel? count;
    string currentWeaponIcon = "";

    /// <summary>Sets the token up for the hero's skill. False when there is none.</summary>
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

    /// <summary>A skill that nobody has drawn yet has a plate with its initials.</summary>
    internal static Sprite? SkillIcon(SkillCondition skill) =>
        DravUIUtility.GetSpriteFromSheet(skill.Define.ButtonSprite) ?? Store.Load<Sprite>(skill.Define.ButtonSprite);

    void UpdateRegainTime(Character character)
    {
        if (SkillOf(character) is not { } skill) return;
        if (skill.Info.EnergyPerAtk > VFixedPoint.Zero) ShowEnergy(skill.Owner.Info.Energy, skill.Info.EnergyPerAtk);
        else if (skill.Ammo is { } ammo) ShowAmmo(skill, ammo);
        if (effectCDFinish is not null) effectCDFinish.Active = isCoolDownFinished;
        Mask.Object.Active = !isCoolDownFinished;
        WeaponIcon.Colour = isCoolDownFinished && !IsSkillCanCast ? unusable : Colour.White;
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
        // A skill that runs on fuel has no wait to tell of.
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

    /// <summary>Called when a shot has been regained.</summary>
    void PlayUIEffect_02(int slot)
    {
        if (slot == skillSlot && FocusedCharacter?.GetSkillBySlot(slot) is { } skill && skill.Info.WeaponType != WeaponType.AutomaticUnlimit)
            effectCDFinish.Restart();
    }
}
