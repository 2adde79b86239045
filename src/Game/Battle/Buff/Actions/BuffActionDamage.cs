using System;

namespace DravGame.Skill;

/// <summary>Hurts the carrier, or heals it, by a share of its health: of what it has left, or of what it can have.</summary>
public sealed class BuffActionDamage : BuffActionBase
{
    static readonly CommonPool<Damage> records = CommonPool.CreatePool<Damage>();

    public override void Run()
    {
        if (Target.CurrHP <= VFixedPoint.Zero)
        {
            Buff.Abort();
            return;
        }
        bool isOfRest = string.Equals(Args!.ArgStr, "HP", StringComparison.OrdinalIgnoreCase);
        Character target = Target;
        Damage damage = records.Spawn();
        damage.Amount = GetAttributeMod(Buff.FromCharacter, Buff.FromCharacter?.Info, isOfRest ? target.CurrHP : target.MaxHP);
        damage.BuffID = Buff.Info.ID;
        damage.Caster = Buff.FromCharacter;
        damage.SkillID = Buff.FromSkillID;
        damage.MarkAsType(DamageType.Dot);
        target.TakeDamage(damage);
        // Others remember what killed somebody.
        if (!target.Alive) return;
        damage.Reset();
        records.Recycle(damage);
    }
}
