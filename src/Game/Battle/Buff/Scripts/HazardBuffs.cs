using System;
using System.Collections.Generic;

namespace DravGame.Skill;

/// <summary>Buff scripts that damage or heal the carrier depending on where it is and how it moves.</summary>
sealed class HazardBuffs : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["CureForMonster_Brask"] = static () => new CureForMonster_Brask(),
        ["CureForMonster_Quilm"] = AtIntervals(static buff =>
        {
            if (!IsPlayerNear(buff)) Heal(buff);
        }),
        ["MoveDamageBuff"] = static () => new MoveDamageBuff(),
        ["SneakDebuff"] = static () => new SneakDebuff(),
    };

    /// <summary>True when a player of any camp is near the buff's carrier.</summary>
    static bool IsPlayerNear(BaseBuffScript buff)
    {
        foreach (Character hero in buff.Target.Engine.GetCharacters(CharacterType.Player))
        {
            if (VInt3.Distance(hero.Position, buff.Target.Position) <= buff.Arg(0)) return true;
        }
        return false;
    }

    static void Heal(BaseBuffScript buff) => buff.HostBuff.DealDamage(buff.Target, -buff.Arg(1), buff.Caster);

    /// <summary>Heals a monster when no player has been near for some intervals.</summary>
    sealed class CureForMonster_Brask : BaseBuffScript
    {
        VFixedPoint intervalCounter;

        public override void OnBuffInterval()
        {
            intervalCounter = IsPlayerNear(this) ? VFixedPoint.Zero : intervalCounter + VFixedPoint.One;
            if (intervalCounter > VFixedPoint.Zero && intervalCounter >= Arg(2)) Heal(this);
        }
    }

    /// <summary>
    /// Damages the carrier for moving: at each interval by 20 times the square of the distance, in units of the world, from its position at the interval
    /// before.
    /// </summary>
    sealed class MoveDamageBuff : BaseBuffScript
    {
        static readonly VFixedPoint moveDamage = VFixedPoint.Create(20);

        /// <summary>Most that counts as the square of the distance. A dash or a blink would kill otherwise.</summary>
        static readonly VFixedPoint most = VFixedPoint.Create(4);

        VInt3 targetLastPos;

        public override void OnEnter() => targetLastPos = Target.Position;

        public override void OnBuffInterval()
        {
            if (!Target.Alive) return;
            VFixedPoint amount = FMath.Min((Target.Position - targetLastPos).sqrMagnitude, most) * moveDamage;
            HostBuff.DealDamage(Target, amount, Caster);
            targetLastPos = Target.Position;
        }
    }

    /// <summary>Damages the carrier when the buff ends, the more the nearer the caster was at the start.</summary>
    sealed class SneakDebuff : BaseBuffScript
    {
        VFixedPoint damageValue;

        public override void OnEnter()
        {
            VFixedPoint close = Arg(0), far = Arg(1), farthest = Arg(2), nearest = Arg(3), percent = close;
            if (Caster is not null && farthest != nearest)
            {
                VFixedPoint distance = FMath.Max(FMath.Min(VInt3.Distance(Caster.Position, Target.Position), farthest), nearest);
                percent = far + (farthest - distance) / (farthest - nearest) * (close - far);
            }
            damageValue = Target.MaxHP * percent / 100;
        }

        public override void OnEnd() => HostBuff.DealDamage(Target, damageValue, Caster, skillID: -1, isVital: true);
    }
}
