using System;
using Engine.Motion;

namespace DravGame;

/// <summary>
/// Changes the weapon on the model of a hero who has two. Each weapon has a gun that is shown and an animator controller; the current
/// animation goes on when the weapon changes.
/// </summary>
public sealed class F0AnimAppendix : SceneComponent
{
    public enum WeaponEnum { Assault = 0, Sniper = 1 }

    const int KeptLayers = 3;

    /// <summary>Animator controllers, one for each weapon.</summary>
    public Controller[] Controllers = [];

    public SceneObject?[] Guns = [];

    StateAnimator? animator;
    CacAnimator? cacAnimator;
    int currentIndex = -1, targetIndex;

    public override void OnFirstFrame()
    {
        animator = Object.Get<StateAnimator>();
        cacAnimator = Object.Get<CacAnimator>();
    }

    /// <summary>Changes the weapon from the next frame on.</summary>
    public void SetWeapon(int weapon) => targetIndex = weapon;

    public override void OnFrame()
    {
        if (animator.Live() is null || cacAnimator.Live() is null || targetIndex == currentIndex) return;
        currentIndex = targetIndex;
        ApplyWeaponIndex(targetIndex);
    }

    public void ApplyWeaponIndex(int index)
    {
        if (this.animator.Live() is { } animator && cacAnimator.Live() is { } control && index >= 0 && index < Controllers.Length)
        {
            Span<int> states = stackalloc int[KeptLayers];
            for (int layer = 0; layer < KeptLayers; layer++) states[layer] = animator.Current(layer).NameHash;
            bool isAlive = control.GetBool((int)ANIM_PARAM.IsAlive), isDown = control.GetBool((int)ANIM_PARAM.IsKnockDown);
            animator.Controller = Controllers[index];
            control.Reset();
            // A hero who is dead or knocked down when the second weapon is taken away would stand up again.
            control.SetBool((int)ANIM_PARAM.IsAlive, isAlive, true);
            control.SetBool((int)ANIM_PARAM.IsKnockDown, isDown, true);
            // A new controller starts with the first state, in which heroes appear out of nothing.
            for (int layer = 0; layer < KeptLayers; layer++) animator.Play(states[layer], layer);
        }
        for (int i = 0; i < Guns.Length; i++)
            if (Guns[i].Live() is { } gun) gun.Active = i == index;
    }
}
