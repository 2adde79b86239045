using System.Collections.Generic;
using Engine.Motion;

namespace DravGame;

/// <summary>
/// On the model of a hero with two weapons: each weapon has a gun that is shown and an animator controller. What
/// the hero was doing goes on when the weapon changes.
/// </summary>
public sealed class F0AnimAppendix : SceneComponent
{
    public enum WeaponEnum { Assault = 0, Sniper = 1 }

    const int KeptLayers = 3;

    /// <summary>One for each weapon.</summary>
    public Controller[] Controllers = [];

    public SceneObject?[] Guns = [];

    readonly List<StateInfo> _curAnimStateInfoList = [];
    StateAnimator? _animator;
    CacAnimator? _cacAnimator;
    int _currentIndex = -1, _targetIndex;
    bool _animStateResetFlag;

    public override void OnFirstFrame()
    {
        _animator = Object.Get<StateAnimator>();
        _cacAnimator = Object.Get<CacAnimator>();
    }

    /// <summary>Shown from the next frame on.</summary>
    public void SetWeapon(int weapon) => _targetIndex = weapon;

    public override void OnFrame()
    {
        if (_animator.Live() is not { } animator || _cacAnimator.Live() is null) return;
        if (_animStateResetFlag)
        {
            for (int i = 0; i < _curAnimStateInfoList.Count; i++) animator.Play(_curAnimStateInfoList[i].NameHash, i);
            _animStateResetFlag = false;
        }
        if (_targetIndex == _currentIndex) return;
        _currentIndex = _targetIndex;
        ApplyWeaponIndex(_targetIndex);
    }

    public void ApplyWeaponIndex(int index)
    {
        if (_animator.Live() is { } animator && _cacAnimator.Live() is { } control && index >= 0 && index < Controllers.Length)
        {
            _curAnimStateInfoList.Clear();
            for (int layer = 0; layer < KeptLayers; layer++) _curAnimStateInfoList.Add(animator.Current(layer));
            animator.Controller = Controllers[index];
            control.Reset();
            _animStateResetFlag = true;
        }
        for (int i = 0; i < Guns.Length; i++)
            if (Guns[i].Live() is { } gun) gun.Active = i == index;
    }
}
