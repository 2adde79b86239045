namespace DravGame;

/// <summary>Over the hero's head while a finger's drag is so short that letting go does nothing.</summary>
public sealed class CancelHintGizmo : AWeaponResult
{
    /// <summary>Height above the top of the head.</summary>
    const float Rise = 2;

    [Saved] Placement Hint = null!;

    protected override bool Draw(in Aiming aim)
    {
        if (aim.Stick.State != WorldJoystick.StateEnum.InvalidDragging || !aim.Hero.Alive) return false;
        Hint.Position = aim.Feet + Vec3.Up * (aim.Hero.Info.HpBarHeight + Rise);
        return true;
    }
}
