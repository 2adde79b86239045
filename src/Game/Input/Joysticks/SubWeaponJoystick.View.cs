using System;
using System.Globalization;
using DravGame.Skill;
using Engine.Content;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

// The button: its icon, its shots, and how long until the next one.
public sealed partial class SubWeaponJoystick
{
    const float EnergyIcon = 90, MagazineIcon = 128, PlainIcon = 109;

    /// <summary>What fills up while the skill comes back, its background, and what lies over the icon until energy is full.</summary>
    [Saved] Image Reload = null!, ReloadBG = null!;
    [Saved] Image? Mask;

    [Saved] Text AmmoAmount = null!;
    [Saved] Image WeaponIcon = null!;

    /// <summary>Over the icon while the magazine is empty.</summary>
    [Saved] RectPlacement Reload_CDMask = null!;

    /// <summary>They turn with what is left of the wait: the first for an empty magazine, the second for a partly full one.</summary>
    [Saved] SceneObject Effect_Reload = null!, Image_ReloadLine = null!;

    /// <summary>Shown while the skill is ready, when it is cast, and while it cannot be cast.</summary>
    [Saved] SceneObject? effectCDFinish, effectClickSkill, EffectInvalid;

    Placement? countTrans;
    Text? Text_SkillCount;
    string currentWeaponIcon = "";
    int lastPercent = -1;
    long CurAmmoInt = -1, LeftRegainTimeInt = -1;

    /// <summary>Sets the button up for the hero's skill. False when there is none.</summary>
    bool DoInit(Character character)
    {
        if (SkillOf(character) is not { } skill) return false;
        Object.Active = true;
        WeaponIcon.Object.Active = true;
        skillSlot = skill.DefaultSlot;
        bool needsEnergy = skill.Info.EnergyPerAtk > VFixedPoint.Zero;
        bool regains = MathF.Abs(skill.GetRegainTime().ToFloat) > 0.0001f || needsEnergy;
        Reload.Object.Active = ReloadBG.Object.Active = regains;
        if (Mask is not null) Mask.Object.Active = regains;
        float size = !regains ? PlainIcon : needsEnergy ? EnergyIcon : MagazineIcon;
        ((RectPlacement)WeaponIcon.Placement).Size = new Vec2(size, size);
        if (skill.Define.ButtonSprite != currentWeaponIcon)
        {
            string name = skill.Define.ButtonSprite;
            // A skill that nobody has drawn yet has a plate with its initials.
            WeaponIcon.Sprite = DravUIUtility.GetSpriteFromSheet(name) ?? Store.Load<Sprite>(name);
            currentWeaponIcon = skill.Define.ButtonSprite;
        }
        bool showsCount = skill.Ammo is { } ammo && MathF.Round(ammo.MaxAmmo.ToFloat) > 1 && skill.Info.WeaponType != WeaponType.AutomaticUnlimit;
        if (countTrans is not null) countTrans.LocalScale = showsCount ? Vec3.One : Vec3.Zero;
        if (showsCount && Text_SkillCount is not null) Text_SkillCount.Content = Whole(skill.Ammo!.CurAmmo.ToInt);
        return true;
    }

    void UpdateRegainTime(Character character)
    {
        if (SkillOf(character) is not { } skill) return;
        if (skill.Info.EnergyPerAtk > VFixedPoint.Zero) ShowEnergy(character.Info.Energy, skill.Info.EnergyPerAtk);
        else if (skill.Ammo is { } ammo) ShowAmmo(skill, ammo);
        if (effectCDFinish is not null) effectCDFinish.Active = isCoolDownFinished;
    }

    void ShowEnergy(VFixedPoint energy, VFixedPoint needed)
    {
        isCoolDownFinished = energy >= needed;
        float share = energy.ToFloat / needed.ToFloat;
        Reload.FillAmount = share;
        int percent = (int)(share * 100);
        if (isCoolDownFinished) AmmoAmount.Content = "";
        else if (percent != lastPercent || AmmoAmount.Content == "")
        {
            AmmoAmount.Content = Whole(percent) + "%";
            lastPercent = percent;
        }
        if (Mask is not null) Mask.Object.Active = share < 1;
        Turn(Effect_Reload, share * -360);
        Effect_Reload.Active = !isCoolDownFinished;
    }

    void ShowAmmo(SkillCondition skill, Ammo ammo)
    {
        bool isCounted = skill.Info.WeaponType != WeaponType.AutomaticUnlimit;
        if (isCounted && Text_SkillCount is not null && (ammo.CurAmmo.ToInt != CurAmmoInt || Text_SkillCount.Content == ""))
        {
            CurAmmoInt = ammo.CurAmmo.ToInt;
            Text_SkillCount.Content = Whole(CurAmmoInt);
        }
        bool isFull = ammo.CurAmmo == ammo.MaxAmmo || ammo.IsUnlimited;
        isCoolDownFinished = isFull || ammo.CurAmmo > VFixedPoint.Zero;
        if (isFull) ShowFull();
        else if (isCounted && isCoolDownFinished) ShowPartlyLoaded(ammo);
        else if (isCounted) ShowEmpty(ammo);
        if (!isCounted && EffectInvalid is not null) EffectInvalid.Active = !isCoolDownFinished && !skill.IsCasting();
    }

    void ShowFull()
    {
        ReloadLineHolder.Active = Effect_Reload.Active = false;
        AmmoAmount.Content = "";
        Reload.FillAmount = 0;
        Reload_CDMask.LocalScale = Vec3.Zero;
    }

    void ShowPartlyLoaded(Ammo ammo)
    {
        ReloadLineHolder.Active = true;
        Effect_Reload.Active = false;
        AmmoAmount.Content = "";
        Reload_CDMask.LocalScale = Vec3.Zero;
        Turn(Image_ReloadLine, ammo.GetCdPercent().ToFloat * 360 + 90);
    }

    void ShowEmpty(Ammo ammo)
    {
        float left = ammo.GetCdPercent().ToFloat;
        ReloadLineHolder.Active = false;
        Effect_Reload.Active = true;
        Reload.FillAmount = left;
        Reload_CDMask.LocalScale = Vec3.One;
        VFixedPoint time = ammo.LeftRegainTime;
        if (time.ValueBar != LeftRegainTimeInt || AmmoAmount.Content == "")
        {
            AmmoAmount.Content = time >= VFixedPoint.One ? Whole(time.ToInt) : time.ToFloat.ToString("F1", CultureInfo.InvariantCulture);
            LeftRegainTimeInt = time.ValueBar;
        }
        Turn(Effect_Reload, left * 360);
    }

    SceneObject ReloadLineHolder => Image_ReloadLine.Placement.Parent!.Object;

    static void Turn(SceneObject effect, float degrees) => effect.Placement.LocalAngles = new Vec3(0, 0, degrees);

    static string Whole(long number) => number.ToString(CultureInfo.InvariantCulture);

    void OnBuffStateOn(Character target, CharacterStateType state)
    {
        if (!target.IsMainChar || !IsDisarmedType(state) || IsSkillCanTrigger(skillSlot)) return;
        isSkillCanCast = false;
        if (EffectInvalid is not null) EffectInvalid.Active = true;
    }

    void OnBuffStateOff(Character target, CharacterStateType state)
    {
        if (!target.IsMainChar) return;
        isSkillCanCast = true;
        if (EffectInvalid is not null && IsDisarmedType(state)) EffectInvalid.Active = false;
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
        if (skill.Slot == skillSlot) Restart(effectClickSkill);
    }

    /// <summary>A shot has come back.</summary>
    void PlayUIEffect_02(int slot)
    {
        if (slot == skillSlot && FocusedCharacter?.GetSkillBySlot(slot) is { } skill && skill.Info.WeaponType != WeaponType.AutomaticUnlimit)
            Restart(effectCDFinish);
    }

    static void Restart(SceneObject? effect)
    {
        if (effect is null) return;
        effect.Active = false;
        effect.Active = true;
    }
}
