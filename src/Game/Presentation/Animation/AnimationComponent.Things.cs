namespace DravGame;

/// <summary>What the tick tells the models of summons, and of heroes with something to show. Other models do nothing.</summary>
public partial class AnimationComponent
{
    /// <summary>A mine springs up.</summary>
    public void Spring(int cue)
    {
        if (AnimCtrl is not CacMine model) return;
        model.Aim();
        Owner.EffectComp.PlayCmt(cue);
    }

    /// <summary>A drone unfolds over its goal.</summary>
    public void Hover(int cue)
    {
        if (!Owner.Engine.NeedPlayPresentation || AnimCtrl is not CacDrone model || model.IsAim()) return;
        model.Aim();
        Owner.EffectComp.PlayCmt(cue);
    }

    /// <summary>A barrel is about to burst.</summary>
    /// <param name="range">Drawn on the ground where the model has a mark for it.</param>
    public void StartBomb(VFixedPoint range)
    {
        if (Owner.Actor.Live() is BarrelActor barrel) barrel.StartBomb(range.ToFloat);
        else (AnimCtrl as CacBarrel)?.StartBomb();
    }

    /// <summary>Hangs on a rope, or stands planted.</summary>
    public void SetTransformed(bool isTransformed) => AnimCtrl?.SetBool((int)ANIM_PARAM.IsTranState, isTransformed, false);

    /// <summary>For a hero with two guns.</summary>
    public void ShowGun(bool isSniper) =>
        Owner.Actor.Live()?.Object.Get<F0AnimAppendix>()?.SetWeapon((int)(isSniper ? F0AnimAppendix.WeaponEnum.Sniper : F0AnimAppendix.WeaponEnum.Assault));

    /// <summary>A robot wears a mark of whose it is.</summary>
    public void ShowSide(bool isOurs) => (Owner.Actor.Live() as EngineerRobotActor)?.SetColor(isOurs ? Colour.White : new Colour(1, 0, 0));
}
