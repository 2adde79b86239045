using DravGame.Skill;
using Engine.Motion;
using Engine.Ui;

namespace DravGame;

/// <summary>Tells beginners that the weapon is empty and fills up by itself.</summary>
public sealed class ReloadGunAlert : SceneComponent
{
    static readonly int show = StateAnimator.Hash("Show");

    /// <summary>The alert about an empty weapon that was created last.</summary>
    public static ReloadGunAlert? instance;

    StateAnimator? animator;
    Ammo? magazine;

    public override void OnCreated()
    {
        instance = this;
        animator = Object.Get<StateAnimator>();
    }

    public void Show(Ammo? empty)
    {
        magazine = empty;
        animator?.SetTrigger(show);
    }

    /// <summary>Hides the alert about an empty weapon once the weapon is loaded again.</summary>
    public override void OnFrame()
    {
        if (magazine?.IsFull() != true) return;
        magazine = null;
        animator?.ResetTrigger(show);
        animator?.Play("Idle");
        Object.Get<AlphaGroup>()?.Alpha = 0;
    }
}
