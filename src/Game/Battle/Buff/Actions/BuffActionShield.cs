/*
 * Adds a share of the carrier's full health to its shield on each run, and tracks what is left of
 * this effect's part, so that hits and the buff's end subtract only that.
 */
namespace DravGame.Skill;

/// <summary>Buff effect that absorbs damage to the carrier. The buff ends when the shield is used up.</summary>
public sealed class BuffActionShield : BuffActionBase
{
    VFixedPoint shieldLeft;

    public override void Run()
    {
        VFixedPoint amount = GetAttributeMod(Target.MaxHP);
        if (Buff.FromCharacter is { } caster) Buff.Engine.Stats.RecordCure(caster, (int)amount.ToInt);
        InternalChangeShield(amount);
    }

    public override void OnTakeDamage(Damage damage)
    {
        if (shieldLeft > VFixedPoint.Zero && damage.Amount > VFixedPoint.Zero && !damage.IgnoreShieldBuff)
        {
            VFixedPoint before = damage.Amount;
            damage.Shield(shieldLeft);
            // The change is negative: a hit cut from 100 to 70 takes 30 off both counts.
            InternalChangeShield(damage.Amount - before);
        }
        if (shieldLeft <= VFixedPoint.Zero) Buff.Abort();
    }

    /// <summary>
    /// Also leaves the field at 0, which the pooled object needs for its next buff.
    /// </summary>
    protected override void Stop() => InternalChangeShield(-shieldLeft);

    void InternalChangeShield(VFixedPoint amount)
    {
        if (amount == VFixedPoint.Zero) return;
        shieldLeft += amount;
        Target.Info.Shield += amount;
        BattleEvents.CharacterShieldUpdate.Trigger(Target);
    }
}
