using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class ParasolTalents : BuffFamily
{
    const int Drizzle = 1601;

    /// <summary>ID of the buff whose number of stacks is the number of drops in the hero's parasol.</summary>
    const int Parasol = 16011;

    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS1611A"] = Dealt(Of(Drizzle), Chance(Arg(0)), Give(Dealer, Parasol)),
        ["GS1615B"] = Dealt(Of(Drizzle), IsParasolFull, Scale(Arg(0))),
        ["SGS_Valentine_Red_1"] = Dealt(IsAutoAttack, IsBeyond(ShareOfReach(0)), Amplify(Arg(1))),
        ["SGS_Valentine_Red_2"] = Dealt(IsAutoAttack, IsWithin(ShareOfReach(0)), Amplify(Arg(1))),
        ["SGS_Valentine_Yellow_1"] = static () => new BurstAfterDrops(),
        ["SGS_Valentine_Yellow_2"] = Dealt(IsVital, Give(Victim, Arg(0))),
    };

    static bool IsParasolFull(BaseBuffScript buff, Damage hit) =>
        buff.Caster?.FindBuff(Parasol) is { } drops && drops.CurrentStackCount >= drops.Info.MaxStackTimes;

    /// <summary>
    /// Increases the damage of a vital hit that follows a series of ordinary hits on the same victim. A vital hit has met a special condition of its skill.
    /// </summary>
    sealed class BurstAfterDrops : BaseBuffScript
    {
        const int Enough = 3;

        Character? lastHitTarget;
        int hitCounter;

        public override void OnMakeDamage(Damage damage)
        {
            if (!IsAutoAttack(this, damage)) return;
            bool isSame = damage.Victim == lastHitTarget;
            lastHitTarget = damage.Victim;
            if (!damage.IsVital) hitCounter = isSame ? hitCounter + 1 : 0;
            else if (isSame && hitCounter >= Enough)
            {
                damage.Amount *= VFixedPoint.One + Arg(0);
                hitCounter = 0;
            }
        }
    }
}
