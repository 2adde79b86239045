namespace DravGame;

/// <summary>Shows a hint over the hero's head while a skill's stick is dragged so little that releasing it does nothing.</summary>
public sealed class CancelHintGizmo : AWeaponResult
{
    /// <summary>Height of the hint above the hero's health bar, in world units.</summary>
    const float Rise = 2;

    [Saved] Placement Hint = null!;

    protected override bool Draw(in Aiming aim)
    {
        if (aim.Stick.State != WorldJoystick.StateEnum.InvalidDragging || !aim.Hero.Alive) return false;
        Hint.Position = aim.Feet + Vec3.Up * (aim.Hero.Info.HpBarHeight + Rise);
        return true;
    }
}
