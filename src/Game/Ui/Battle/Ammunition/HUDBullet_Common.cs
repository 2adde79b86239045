using Engine.Ui;

namespace DravGame.UI;

/// <summary>An ammunition bar that shows the shots left, or how far the weapon is charged, and flashes each time it is full.</summary>
public sealed class HUDBullet_Common : HUDBulletBase
{
    const float Full = 0.99f;

    [Saved] Image fore = null!;
    [Saved] SceneObject? effect;
    [Saved] float effectTime = 2;

    float curDelayTime;
    bool isDelaying;

    public override void UpdateInfo()
    {
        if (Weapon is not { Ammo: { } ammo } weapon) return;
        fore.FillAmount = AmmoValue(weapon, ammo);
        if (fore.FillAmount < Full)
        {
            curDelayTime = effectTime;
            Flash(false);
        }
        else if (!isDelaying && curDelayTime > 0 && effect is { Active: false }) Flash(true);
        if (!isDelaying) return;
        curDelayTime -= Clock.FrameTime;
        if (curDelayTime < 0) Flash(false);
    }

    void Flash(bool isOn)
    {
        isDelaying = isOn;
        if (effect is not null) effect.Active = isOn;
    }
}
