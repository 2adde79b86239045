using Engine.Motion;

namespace DravGame;

/// <summary>Tells beginners that the weapon is empty and fills up by itself.</summary>
public sealed class ReloadGunAlert : SceneComponent
{
    static readonly int show = StateAnimator.Hash("Show");

    /// <summary>The last one made.</summary>
    public static ReloadGunAlert? instance;

    StateAnimator? animator;

    public override void OnCreated()
    {
        instance = this;
        animator = Object.Get<StateAnimator>();
    }

    public void Show() => animator?.SetTrigger(show);
}
