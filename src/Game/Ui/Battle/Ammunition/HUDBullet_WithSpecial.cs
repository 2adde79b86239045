/*
 * Splits the magazine over two bars, one full while at least one shot is left and the other for
 * the remaining shots, and passes Init and UpdateInfo on to an optional reload display.
 */
using Engine.Ui;

namespace DravGame.UI;

/// <summary>An ammunition bar whose last shot is a special one, and is shown apart from the others.</summary>
public sealed class HUDBullet_WithSpecial : HUDBulletBase
{
    [Saved] Image SpecialBulletBar = null!, NormalBulletBar = null!;
    [Saved] HUDBullet_Circle? ReloadHud;

    HUDBulletComponent_SplitLine? splitLines;

    public override void Init(Character mainChar, int slot, string type)
    {
        base.Init(mainChar, slot, type);
        ReloadHud?.Init(mainChar, slot, type);
        if (Weapon?.Ammo is not { } ammo) return;
        int most = (int)ammo.MaxAmmo.ToInt;
        Show(most, most);
        splitLines = Object.Get<HUDBulletComponent_SplitLine>();
        splitLines?.Init(most - 1);
    }

    public override void UpdateInfo()
    {
        if (Weapon?.Ammo is { } ammo) Show((int)ammo.CurAmmo.ToInt, (int)ammo.MaxAmmo.ToInt);
        ReloadHud?.UpdateInfo();
    }

    public override void OnGC()
    {
        base.OnGC();
        splitLines?.RemoveLines();
    }

    void Show(int left, int most)
    {
        SpecialBulletBar.FillAmount = most >= 1 && left >= 1 ? 1 : 0;
        // With 3 of 5 shots left this gives (3 - 1) / (5 - 1) = 0.5; a magazine of one shot skips
        // the division, which would be by zero.
        NormalBulletBar.FillAmount = most > 1 && left >= 1 ? (left - 1) / (float)(most - 1) : 0;
    }
}
