using System;

namespace DravGame.Skill;

/// <summary>Hurts the carrier, or heals it, by a share of its health: of what it has left, or of what it can have.</summary>
public sealed class BuffActionDamage : BuffActionBase
{
    public override void Run()
    {
        if (Target.CurrHP <= VFixedPoint.Zero)
        {
            Buff.Abort();
            return;
        }
        VFixedPoint health = string.Equals(Args!.ArgStr, "HP", StringComparison.OrdinalIgnoreCase) ? Target.CurrHP : Target.MaxHP;
        // It grows with whoever brought the buff.
        VFixedPoint amount = GetAttributeMod(Buff.FromCharacter, Buff.FromCharacter?.Info, health);
        Buff.DealDamage(Target, amount, Buff.FromCharacter, Buff.FromSkillID, DamageType.Dot);
    }
}
