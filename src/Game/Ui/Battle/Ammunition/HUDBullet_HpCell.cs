using DravGame.Skill;
using Engine.Ui;

namespace DravGame.UI;

/// <summary>
/// An ammunition bar of cells, which empties with each shot. When the last shot is fired, the cells refill in another colour until the weapon has cooled down.
/// Then the bar flickers for a moment.
/// </summary>
public sealed class HUDBullet_HpCell : HUDBulletBase
{
    [Saved] Image reduceFore = null!, increaseFore = null!, heatLeft = null!;
    [Saved] SceneObject circle = null!, flick = null!;
    [Saved] float flickerDuration = 2;

    /// <summary>Whether the circle on the ammunition bar shows the time until the weapon has cooled down, instead of the missing shots.</summary>
    [Saved] bool showSmoothOverheat;

    /// <summary>Whether to draw lines between the shots of the ammunition bar.</summary>
    [Saved] bool showSplitLine;
    /// <summary>Whether a buff changes the colour of the ammunition bar.</summary>
    [Saved] bool showBuffColor;
    /// <summary>Whether the number of shots changes the colour of the ammunition bar.</summary>
    [Saved] bool showAmmoCountColor;

    bool increasing, flicking;
    float curFlickTime;
    Image? curFore;
    HUDBulletComponent_SplitLine? splitLines;
    HUDBulletComponent_BuffColor? buffColorCp;
    HUDBulletComponent_BulletColor? bulletColorCp;

    public override void Init(Character mainChar, int slot, string type)
    {
        base.Init(mainChar, slot, type);
        Grow(false);
        flicking = flick.Active = false;
        curFlickTime = 0;
        splitLines = showSplitLine ? Object.Get<HUDBulletComponent_SplitLine>() : null;
        splitLines?.Init((int)(Weapon?.Ammo?.MaxAmmo.ToInt ?? 0));
        buffColorCp = showBuffColor ? Object.Get<HUDBulletComponent_BuffColor>() : null;
        bulletColorCp = showAmmoCountColor ? Object.Get<HUDBulletComponent_BulletColor>() : null;
        bulletColorCp?.Init();
    }

    public override void UpdateInfo()
    {
        if (Weapon is not { Ammo: { } ammo } weapon) return;
        if (ammo.CurAmmo == VFixedPoint.Zero) Grow(true);
        if (increasing && (ammo.CurAmmo == ammo.MaxAmmo || !ammo.IsOverheat()))
        {
            Grow(false);
            flicking = true;
        }
        Flicker();
        float value = AmmoValue(weapon, ammo);
        if (curFore is not null) curFore.FillAmount = value;
        heatLeft.FillAmount = showSmoothOverheat ? Heat(weapon, ammo) : 1 - value;
        buffColorCp?.OnUpdateInfo(curChar!);
        bulletColorCp?.OnUpdateInfo((int)ammo.CurAmmo.ToInt);
    }

    public override void OnGC()
    {
        base.OnGC();
        splitLines?.RemoveLines();
    }

    void Grow(bool isGrowing)
    {
        increasing = circle.Active = increaseFore.Object.Active = isGrowing;
        reduceFore.Object.Active = !isGrowing;
        curFore = isGrowing ? increaseFore : reduceFore;
    }

    void Flicker()
    {
        if (!flicking)
        {
            curFlickTime = flickerDuration;
            return;
        }
        curFlickTime -= Clock.FrameTime;
        flicking = curFlickTime >= 0;
        flick.Active = curFlickTime > 0;
    }

    static float Heat(SkillCondition weapon, Ammo ammo) => ammo.IsOverheat() && weapon.Info.OverheatPunish > VFixedPoint.Zero
        ? (ammo.LeftOverheatTime / weapon.Info.OverheatPunish).ToFloat : 0;
}
