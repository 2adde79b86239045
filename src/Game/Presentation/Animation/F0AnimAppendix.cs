using System.Collections.Generic;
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

    readonly List<StateInfo> curAnimStateInfoList = [];
    StateAnimator? animator;
    CacAnimator? cacAnimator;
    int currentIndex = -1, targetIndex;
    bool animStateResetFlag;

    public override void OnFirstFrame()
    {
        animator = Object.Get<StateAnimator>();
        cacAnimator = Object.Get<CacAnimator>();
    }

    /// <summary>Changes the weapon from the next frame on.</summary>
    public void SetWeapon(int weapon) => targetIndex = weapon;

    public override void OnFrame()
    {
        if (this.animator.Live() is not { } animator || cacAnimator.Live() is null) return;
        if (animStateResetFlag)
        {
            for (int i = 0; i < curAnimStateInfoList.Count; i++) animator.Play(curAnimStateInfoList[i].NameHash, i);
            animStateResetFlag = false;
        }
        if (targetIndex == currentIndex) return;
        currentIndex = targetIndex;
        ApplyWeaponIndex(targetIndex);
    }

    public void ApplyWeaponIndex(int index)
    {
        if (this.animator.Live() is { } animator && cacAnimator.Live() is { } control && index >= 0 && index < Controllers.Length)
        {
            curAnimStateInfoList.Clear();
            for (int layer = 0; layer < KeptLayers; layer++) curAnimStateInfoList.Add(animator.Current(layer));
            animator.Controller = Controllers[index];
            control.Reset();
            animStateResetFlag = true;
        }
        for (int i = 0; i < Guns.Length; i++)
            if (Guns[i].Live() is { } gun) gun.Active = i == index;
    }
}
