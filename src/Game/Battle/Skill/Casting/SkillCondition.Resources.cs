namespace DravGame.Skill;

// Cost of a cast: energy or shots. A skill that reloads another one costs nothing, but can only be cast while that one's magazine is not full.
public sealed partial class SkillCondition
{
    public bool IsResourcesEnough()
    {
        if (Define.ReloadFor != 0) return Owner.GetSkillByID(Define.ReloadFor)?.Ammo is { } reloaded && !reloaded.IsFull();
        VFixedPoint energy = Info.EnergyPerAtk;
        if (energy > VFixedPoint.Zero) return Owner.Info.Energy >= energy;
        if (Define.AmmoPerAtk < VFixedPoint.Zero) return true;
        return Ammo is not null && (Ammo.MaxAmmo <= VFixedPoint.Zero || Ammo.CurAmmo > VFixedPoint.Zero);
    }

    /// <summary>Pays for a cast with energy or shots. False when there is not enough; then nothing is spent.</summary>
    public bool ConsumeResources()
    {
        if (!IsResourcesEnough()) return false;
        if (Owner.GetSkillByID(Define.ReloadFor)?.Ammo is { } reloaded) reloaded.Add(reloaded.MaxAmmo);
        // An ultimate skill uses up all energy.
        if (Info.EnergyPerAtk > VFixedPoint.Zero) Owner.Info.Energy = VFixedPoint.Zero;
        if (Define.AmmoPerAtk > VFixedPoint.Zero && Ammo?.MaxAmmo > VFixedPoint.Zero) Ammo.Consume(Define.AmmoPerAtk);
        return true;
    }

    Ammo? CreateAmmo()
    {
        if (Define.ShareAmmo == 0) return new Ammo(this);
        if (Owner.GetSkillBySlot(Define.ShareAmmo)?.Ammo is { } shared) return shared;
        MDebug.LogError($"[skill {SkillID}] no ammunition to share in slot {Define.ShareAmmo}");
        return null;
    }

    void OnAmmoChanged(Ammo ammo, VFixedPoint ammoChanged)
    {
        Owner.Engine.BuffMgr.FireBuffEvents(Owner, BuffMgr.EventAmmoChanged, Slot, ammoChanged);
        if (!Owner.IsMainChar) return;
        BattleEvents.MainPlayerSkillAmmoChange.Trigger(this);
        for (; ammoChanged >= VFixedPoint.One; ammoChanged -= VFixedPoint.One)
            BattleEvents.MainPlayerSkillCountPlus.Trigger(Slot);
    }
}
