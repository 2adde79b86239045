using System;

namespace DravGame;

/// <summary>Figures of one period of fighting of this client's player. The same object serves all such periods.</summary>
/// <param name="maxDuration">Seconds after the last hit by or on the player at which the period of fighting ends.</param>
/// <param name="ended">Called at the end of a period of fighting, while its figures can still be read.</param>
public sealed class ShowTimeSession(BattleEngine engine, VFixedPoint maxDuration, Action ended)
{
    int startTick = -1, lastActiveTick = -1;

    public int mainWeaponShotCount, mainWeaponMissCount, mainWeaponDamageInstanceCount, mainWeaponCritCount;

    /// <summary>Damage that the player has dealt to heroes during the present period of fighting.</summary>
    public VFixedPoint totalDamage;
    public VFixedPoint totalCure;

    public bool active { get; private set; }

    public VFixedPoint duration => engine.Dt * (engine.Ticks - startTick);
    public VFixedPoint lastActiveDuration => engine.Dt * (engine.Ticks - lastActiveTick);
    public VFixedPoint mainWeaponCritRate => SafeDivide(mainWeaponCritCount, mainWeaponDamageInstanceCount);
    public VFixedPoint mainWeaponAccuracy => SafeDivide(mainWeaponShotCount - mainWeaponMissCount, mainWeaponShotCount);

    /// <summary>Damage per second that the player has dealt to heroes during the present period of fighting.</summary>
    public VFixedPoint averageDamage => SafeDivide(totalDamage, duration);
    public VFixedPoint averageCure => SafeDivide(totalCure, duration);

    public void Start()
    {
        if (active) End();
        active = true;
        startTick = lastActiveTick = engine.Ticks;
    }

    /// <summary>Called for each hit: starts a period of fighting, or keeps the present one going.</summary>
    public void Refresh()
    {
        if (!active) Start();
        lastActiveTick = engine.Ticks;
    }

    public void CheckActive()
    {
        if (active && lastActiveDuration > maxDuration) End();
    }

    public void End()
    {
        if (!active) return;
        ended();
        active = false;
        startTick = lastActiveTick = -1;
        mainWeaponShotCount = mainWeaponMissCount = mainWeaponDamageInstanceCount = mainWeaponCritCount = 0;
        totalDamage = totalCure = VFixedPoint.Zero;
    }

    static VFixedPoint SafeDivide(int a, int b) => SafeDivide(VFixedPoint.Create(a), VFixedPoint.Create(b));
    static VFixedPoint SafeDivide(VFixedPoint a, VFixedPoint b) => b > VFixedPoint.Zero ? a / b : VFixedPoint.Zero;
}
