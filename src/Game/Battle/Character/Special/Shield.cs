namespace DravGame.CharacterScript;

/// <summary>
/// A shield that takes hits for the characters behind it. A carried shield uses up the ammunition of its skill; a wall stands
/// until its own health is gone.
/// </summary>
public sealed class Shield : Summon
{
    const int ShieldSkillSlot = 2;

    /// <summary>True for a shield that stands by itself, like a wall; false for a carried one.</summary>
    public bool IsStatic { get; set; }

    /// <summary>Takes a hit. The resistances and buffs of the shield's owner change the damage first, as if the owner had been hit.</summary>
    public override void TakeDamage(Damage damage)
    {
        if (damage.IsHeal) return;
        Character owner = SummonOwner ?? this;
        if (owner.IsStatsActive(CharacterStateType.CannotDamage) && damage.Amount > VFixedPoint.Zero)
        {
            damage.Shield(damage.Amount);
            return;
        }
        if (SummonOwner is not null) damage.IgnoreShieldBuff = true;
        owner.ApplyDamageFormula(ref damage);
        if (SummonOwner is not null && !IsStatic) ShieldBySkill(damage);
        else ShieldByHp(damage);
    }

    public void ShieldBySkill(Damage damage)
    {
        if (SummonOwner?.GetSkillBySlot(ShieldSkillSlot) is not { Ammo: { } ammo } skill) return;
        VFixedPoint absorbed = FMath.Min(damage.Amount.Round(), ammo.CurAmmo);
        damage.Shield(absorbed);
        ammo.Consume(absorbed);
        if (ammo.CurAmmo <= VFixedPoint.Zero) skill.Abort();
    }

    public void ShieldByHp(Damage damage)
    {
        VFixedPoint absorbed = FMath.Min(damage.Amount.Round(), CurrHP);
        damage.Shield(absorbed);
        AddHP(-absorbed);
        if (CurrHP <= VFixedPoint.Zero) Die(damage.Caster, damage, DieType.normal);
    }
}
