using System;

namespace DravGame.Skill;

/// <summary>
/// The magazine of a skill, which several may share: whole shots that come back one after another, and the heat that
/// locks the weapon once it is empty.
/// </summary>
public sealed class Ammo
{
    VFixedPoint curAmmo, leftOverheatTime, leftRegainTime, leftRegainDelay;

    /// <summary>How far the next shot is, 0 to 1.</summary>
    VFixedPoint regainCd;

    bool isReloading;

    public Ammo(SkillCondition skillCondition)
    {
        Condition = skillCondition;
        Reset(true);
    }

    /// <summary>Told the change.</summary>
    public event Action<Ammo, VFixedPoint>? OnAmmoChangedEvent;

    /// <summary>The skill for which it was made; its numbers hold for all that share it.</summary>
    public SkillCondition Condition { get; }

    /// <summary>Below zero for a magazine that nobody counts.</summary>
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

    /// <summary>Whoever looks at the weapon sees it being reloaded.</summary>
    public bool IsReloading
    {
        get => isReloading;
        set => (isReloading, ReloadTimeElasped) = (value, VFixedPoint.Zero);
    }

    public VFixedPoint ReloadTimeElasped { get; set; }

    /// <summary>Seconds until the next shot is back. Below zero several come at once.</summary>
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

    /// <summary>The share of the regain time that is left.</summary>
    public VFixedPoint GetCdPercent()
    {
        VFixedPoint full = Condition.GetRegainTime();
        return full <= VFixedPoint.Zero ? VFixedPoint.Zero : leftRegainTime / full;
    }

    public void Add(VFixedPoint amount) => CurAmmo += amount;

    /// <summary>Every shot puts off the regaining. False for an empty magazine.</summary>
    public bool Consume(VFixedPoint num)
    {
        if (num < VFixedPoint.Zero) return true;
        if (curAmmo == VFixedPoint.Zero) return false;
        IsReloading = false;
        CurAmmo -= num;
        leftRegainDelay = Condition.Info.RegainDelay;
        return true;
    }

    /// <param name="resetCd">Else what is being regained keeps its share.</param>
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
        // What the last frame ran past the end of the delay counts too.
        LeftRegainTime -= dt - leftRegainDelay;
        leftRegainDelay = VFixedPoint.Zero;
        while (leftRegainTime <= VFixedPoint.Zero)
        {
            VFixedPoint before = curAmmo;
            CurAmmo += VFixedPoint.One;
            if (IsFull()) return;
            LeftRegainTime += Condition.GetRegainTime();
            // A capacity that is no whole number is never reached.
            if (curAmmo == before) return;
        }
    }

    /// <summary>Automatic main weapons show that they cool.</summary>
    void ShowRegain()
    {
        if (!Condition.IsMainWeapon() || !Condition.IsAutomatic()) return;
        if (IsFull() || IsAttacking()) Condition.Owner.EffectComp.CallSafely(static effects => effects.StopMainWeaponRegion());
        else Condition.Owner.EffectComp.CallSafely(static (effects, cue) => effects.PlayMainWeaponRegain(cue), Condition.Define.RegainCMT);
    }
}
