using DravGame.Skill;

namespace DravGame;

// Damage and healing of a character. Most bonuses are read from the character who gets the credit: for a summon, its owner.
public partial class Character
{
    public virtual void TakeDamage(Damage damage)
    {
        if (IsStatsActive(CharacterStateType.CannotDamage) && damage.Amount > VFixedPoint.Zero)
        {
            Show(damage, VFixedPoint.Zero);
            return;
        }
        ApplyDamageFormula(ref damage);
        VFixedPoint change = InternalChangeHP(-damage.Amount);
        if (damage.Caster is not null && damage.TotalAmount > VFixedPoint.Zero || change > VFixedPoint.Zero)
        {
            UpdateDamageLog(damage);
            BattleEvents.CharacterTakeDamage.Trigger(this, damage);
        }
        Engine.BuffMgr.FireBuffEvents(this, BuffMgr.EventDamageTaken, damage);
        if (CurrHP <= VFixedPoint.Zero) Die(damage.Caster, damage, DieType.normal);
        if (Engine.NeedPlayPresentation && Actor.Live() is not null) Show(damage, change);
    }

    void Show(Damage damage, VFixedPoint change) =>
        this.CallSafely(static (victim, damage, change) => victim.CreateRepresent(damage, change), damage, change);

    /// <summary>Applies the phases of the damage formula in their order. Each phase changes the amount that the next one reads.</summary>
    public void ApplyDamageFormula(ref Damage damage)
    {
        damage.Victim = this;
        DamagePhaseED(ref damage);
        DamagePhaseHeal(ref damage);
        DamagePhaseSneakAttackDamage(ref damage);
        DamagePhaseBuff(ref damage);
        DamagePhaseVitalED(ref damage);
        DamagePhaseRS(ref damage);
        DamagePhaseMonsterDamageIncrease(ref damage);
        DamagePhaseDecreaseDamageFromMonster(ref damage);
    }

    /// <summary>Applies the damage bonus of the dealer, which strengthens healing too.</summary>
    public static void DamagePhaseED(ref Damage damage)
    {
        if (damage.GetCaster() is { } caster) damage.Amount *= More(caster, CharacterPropertyType.ED);
    }

    public static void DamagePhaseHeal(ref Damage damage)
    {
        if (damage.IsHeal) damage.Amount *= damage.Victim.Info[CharacterPropertyType.HPGainRatio];
    }

    public static void DamagePhaseSneakAttackDamage(ref Damage damage)
    {
        if (damage.IsHeal || damage.IsType(DamageType.Dot)) return;
        if (damage.GetCaster() is not { Type: CharacterType.Player } caster || damage.Victim is not { Type: CharacterType.Player } victim) return;
        if (victim.Engine.MapScript?.GetLogicComponent<GameLogicSneak>()?.CanSneak(caster, victim) != true) return;
        damage.Amount *= More(caster, CharacterPropertyType.SneakAttackDamage);
        damage.MarkAsType(DamageType.Sneak);
    }

    /// <summary>
    /// Lets buffs change the damage: first those of the attacker (a summon's own, not its owner's), then those of the victim, such as shields.
    /// </summary>
    public static void DamagePhaseBuff(ref Damage damage)
    {
        BuffMgr buffs = damage.Victim.Engine.BuffMgr;
        if (damage.Amount > VFixedPoint.Zero) buffs.FireBuffEvents(damage.Caster, BuffMgr.EventWillMakeDamage, damage);
        buffs.FireBuffEvents(damage.Victim, BuffMgr.EventWillTakeDamage, damage);
    }

    public static void DamagePhaseVitalED(ref Damage damage)
    {
        if ((damage.IsVital || damage.IsCritical) && damage.GetCaster() is { } caster)
            damage.Amount *= caster.Info[CharacterPropertyType.VitalED] / 100;
    }

    /// <summary>Applies the resistance of the victim; above 100 percent the damage heals.</summary>
    public static void DamagePhaseRS(ref Damage damage)
    {
        if (!damage.IsHeal) damage.Amount *= Less(damage.Victim, CharacterPropertyType.RS);
    }

    public static void DamagePhaseMonsterDamageIncrease(ref Damage damage)
    {
        if (!damage.IsHeal && damage is { Caster: { } caster, Victim: { Type: not CharacterType.Player } })
            damage.Amount *= More(caster, CharacterPropertyType.MonsterDamageIncrease);
    }

    public static void DamagePhaseDecreaseDamageFromMonster(ref Damage damage)
    {
        if (!damage.IsHeal && damage.Caster is { Type: not CharacterType.Player })
            damage.Amount *= Less(damage.Victim, CharacterPropertyType.DecreaseDamageFromMonster);
    }

    static VFixedPoint More(Character character, CharacterPropertyType percent) => VFixedPoint.One + character.Info[percent] / 100;
    static VFixedPoint Less(Character character, CharacterPropertyType percent) => VFixedPoint.One - character.Info[percent] / 100;
}
