using System;

namespace DravGame.Skill;

/// <summary>
/// The magazine of a skill, which several skills may share. Shots come back one after another. An empty magazine overheats, which
/// locks the weapon for a while.
/// </summary>
public sealed class Ammo
{
    VFixedPoint curAmmo, leftOverheatTime, leftRegainTime, leftRegainDelay;

    /// <summary>Progress of the shot that is being regained, 0 to 1.</summary>
    VFixedPoint regainCd;

    bool isReloading;

    public Ammo(SkillCondition skillCondition)
    {
        Condition = skillCondition;
        Reset(true);
    }

    /// <summary>Raised when the number of shots in the magazine changes, with the difference.</summary>
    public event Action<Ammo, VFixedPoint>? OnAmmoChangedEvent;

    /// <summary>The skill for which the magazine was made. Its attributes apply to all skills that share the magazine.</summary>
    public SkillCondition Condition { get; }

    /// <summary>Capacity of the magazine; below zero for unlimited.</summary>
    public VFixedPoint MaxAmmo => Condition.Info.MaxCount;

    public bool IsUnlimited => MaxAmmo < VFixedPoint.Zero;
    public bool IsFull() => curAmmo >= MaxAmmo;
    public bool IsOverheat() => leftOverheatTime > VFixedPoint.Zero;
    public bool IsAttacking() => Condition.IsCasting() && !IsOverheat();

    public VFixedPoint CurAmmo
    {
        get => curAmmo;
        set
        {
            if (value != curAmmo) InternalSetAmmo(value);
        }
    }

    /// <summary>Whether the screen shows the weapon being reloaded.</summary>
    public bool IsReloading
    {
        get => isReloading;
        set => (isReloading, ReloadTimeElasped) = (value, VFixedPoint.Zero);
    }

    public VFixedPoint ReloadTimeElasped { get; set; }

    /// <summary>Seconds until the magazine regains the next shot; below zero when several shots are due at once.</summary>
    public VFixedPoint LeftRegainTime
    {
        get => leftRegainTime;
        set
        {
            leftRegainTime = value;
            VFixedPoint full = Condition.GetRegainTime();
            if (full != VFixedPoint.Zero) regainCd = (full - value) / full;
        }
    }

    public VFixedPoint LeftOverheatTime
    {
        get => leftOverheatTime;
        set
        {
            leftOverheatTime = value;
            if (IsOverheat()) Condition.Fx.CallSafely(static fx => fx.CheckMultiDamageWeaponCmtStatus());
            else if (Condition.ReloadSkillID < 1) IsReloading = false;
        }
    }

    /// <summary>Returns how much of the time for regaining one shot is left, as a share from 0 to 1.</summary>
    public VFixedPoint GetCdPercent()
    {
        VFixedPoint full = Condition.GetRegainTime();
        return full <= VFixedPoint.Zero ? VFixedPoint.Zero : leftRegainTime / full;
    }

    public void Add(VFixedPoint amount) => CurAmmo += amount;

    /// <summary>Uses up shots of the magazine and delays the regaining of new ones. False for an empty magazine.</summary>
    public bool Consume(VFixedPoint num)
    {
        if (num < VFixedPoint.Zero) return true;
        if (curAmmo == VFixedPoint.Zero) return false;
        IsReloading = false;
        CurAmmo -= num;
        leftRegainDelay = Condition.Info.RegainDelay;
        return true;
    }

    /// <param name="resetCd">True to fill the magazine; false to keep the progress of the shot that is being regained.</param>
    public void Reset(bool resetCd)
    {
        if (!resetCd)
        {
            LeftRegainTime = Condition.GetRegainTime() * (VFixedPoint.One - regainCd);
            return;
        }
        IsReloading = false;
        CurAmmo = MaxAmmo;
        leftRegainDelay = VFixedPoint.Zero;
        LeftRegainTime = Condition.GetRegainTime();
        LeftOverheatTime = VFixedPoint.Zero;
    }

    public void Update(VFixedPoint dt)
    {
        if (isReloading) ReloadTimeElasped += dt;
        if (IsOverheat()) LeftOverheatTime -= dt;
        if (Condition.Info[SkillPropertyType.RegainTime] >= VFixedPoint.Zero) UpdateRegain(dt);
    }

    void InternalSetAmmo(VFixedPoint value)
    {
        VFixedPoint before = curAmmo;
        curAmmo = FMath.Clamp(value, VFixedPoint.Zero, MaxAmmo).Round();
        if (IsFull())
        {
            if (Condition.ReloadSkillID > 0) IsReloading = false;
            LeftRegainTime = Condition.GetRegainTime();
        }
        else if (curAmmo <= VFixedPoint.Zero)
        {
            LeftOverheatTime = Condition.Info.OverheatPunish;
            IsReloading = true;
        }
        if (curAmmo != before) OnAmmoChangedEvent?.Invoke(this, curAmmo - before);
    }

    void UpdateRegain(VFixedPoint dt)
    {
        ShowRegain();
        if (IsFull()) return;
        if (leftRegainDelay > VFixedPoint.Zero)
        {
            leftRegainDelay -= dt;
            return;
        }
        // The part of the frame after the end of the delay already counts for regaining the next shot.
        LeftRegainTime -= dt - leftRegainDelay;
        leftRegainDelay = VFixedPoint.Zero;
        while (leftRegainTime <= VFixedPoint.Zero)
        {
            VFixedPoint before = curAmmo;
            CurAmmo += VFixedPoint.One;
            if (IsFull()) return;
            LeftRegainTime += Condition.GetRegainTime();
            // A capacity that is not a whole number may never be reached. With a regain time of 0 the loop would then not end.
            if (curAmmo == before) return;
        }
    }

    /// <summary>
    /// Plays the cue of an automatic main weapon while it regains shots. Stops the cue when the magazine is full, the weapon fires or its owner is dead.
    /// </summary>
    void ShowRegain()
    {
        if (!Condition.IsMainWeapon() || !Condition.IsAutomatic()) return;
        if (IsFull() || IsAttacking() || !Condition.Owner.Alive) Condition.Owner.EffectComp.CallSafely(static effects => effects.StopMainWeaponRegion());
        else Condition.Owner.EffectComp.CallSafely(static (effects, cue) => effects.PlayMainWeaponRegain(cue), Condition.Define.RegainCMT);
    }
}
