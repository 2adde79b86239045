namespace DravGame;

// Animations of summons and of heroes with special models, started by the simulation. Other models ignore them.
public partial class AnimationComponent
{
    /// <summary>Makes a mine spring up.</summary>
    public void Spring(int cue)
    {
        if (AnimCtrl is not CacMine model) return;
        model.Aim();
        Owner.EffectComp.PlayCmt(cue);
    }

    /// <summary>Unfolds a drone over its target.</summary>
    public void Hover(int cue)
    {
        if (!Owner.Engine.NeedPlayPresentation || AnimCtrl is not CacDrone model || model.IsAim()) return;
        model.Aim();
        Owner.EffectComp.PlayCmt(cue);
    }

    /// <summary>Shows that a barrel is about to burst.</summary>
    /// <param name="range">Range of the explosion, drawn on the ground if the model has a mark for it.</param>
    public void StartBomb(VFixedPoint range)
    {
        if (Owner.Actor.Live() is BarrelActor barrel) barrel.StartBomb(range.ToFloat);
        else (AnimCtrl as CacBarrel)?.StartBomb();
    }

    /// <summary>Changes the model's pose for a hero who flies on a rope or is fixed to the ground, and back.</summary>
    public void SetTransformed(bool isTransformed) => AnimCtrl?.SetBool((int)ANIM_PARAM.IsTranState, isTransformed, false);

    /// <summary>Shows the sniper rifle of a hero who has two guns, or else the other gun.</summary>
    public void ShowGun(bool isSniper) =>
        Owner.Actor.Live()?.Object.Get<F0AnimAppendix>()?.SetWeapon((int)(isSniper ? F0AnimAppendix.WeaponEnum.Sniper : F0AnimAppendix.WeaponEnum.Assault));

    /// <summary>Colours the mark of a robot by its side.</summary>
    public void ShowSide(bool isOurs) => (Owner.Actor.Live() as EngineerRobotActor)?.SetColor(isOurs ? Colour.White : new Colour(1, 0, 0));
}
