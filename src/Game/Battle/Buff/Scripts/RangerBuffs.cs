using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class RangerBuffs : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["M4SpeedUpBuff"] = static () => new M4SpeedUpBuff(),
        ["TS1D3"] = Dealt(Of(101, 121), IsCritical, Drain(Caster, Arg(0))),
        ["GS115A"] = Dealt(Of(101, 121), IsVictimSlowed, Scale(Arg(0))),
        ["GS115B"] = static () => new CriticalRun(countsVital: false, isPercent: true),
        ["SGS_Commando_Purple_2"] = Dealt(IsAutoAttack, IsCriticalOrVital, Drain(Carrier, ForHeroes(0, 1))),
        ["SGS_Commando_Red_1"] = Dealt(IsAutoAttack, Carries(Victim, 13), IsPositive(Arg(0)), Amplify(Arg(0))),
        ["SGS_Commando_Red_2"] = Cast(103, GainArg(0)),
        ["SGS_Commando_Yellow_1"] = static () => new CriticalRun(countsVital: true, isPercent: false),
        ["SGS_Commando_Yellow_2"] = Dealt(IsAutoAttack, IsCriticalOrVital, Hasten(ForHeroes(0, 1), 2, 3)),
    };

    /// <summary>Rifle hits fill a bar; the full one makes the Ranger faster for a while.</summary>
    sealed class M4SpeedUpBuff : EnergyBarBuff
    {
        const int Reward = 37;

        public override void OnMakeDamage(Damage damage)
        {
            if (damage.SkillID is 101 or 121) ChargeEnergy(damage.IsCritical ? VFixedPoint.Two : VFixedPoint.One);
            if (!IsFull) return;
            // Anew, not on top of one that still runs.
            RemoveBuff(damage.Caster, Reward);
            AddBuff(damage.Caster, Reward);
            Empty();
        }
    }
}
