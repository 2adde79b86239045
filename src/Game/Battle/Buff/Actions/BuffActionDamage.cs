using System;

namespace DravGame.Skill;

/// <summary>Buff effect that damages or heals the carrier by a share of its current or its full health.</summary>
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
        // The amount of damage grows with the attributes of the character who added the buff.
        VFixedPoint amount = GetAttributeMod(Buff.FromCharacter, Buff.FromCharacter?.Info, health);
        Buff.DealDamage(Target, amount, Buff.FromCharacter, Buff.FromSkillID, DamageType.Dot);
    }
}
