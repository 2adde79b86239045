/*
 * Supplies buff scripts that mostly act on hits the carrier deals: conditions on the skill, the
 * victim or the kind of hit come first, then the effect, such as scaling the damage.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class RangerBuffs : BuffFamily
{
    /// <summary>
    /// Both CriticalRun entries share one class and differ only in their two flags.
    /// </summary>
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS115A"] = Dealt(Of(101, 121), IsVictimSlowed, Scale(Arg(0))),
        ["GS115B"] = static () => new CriticalRun(countsVital: false, isPercent: true),
        ["SGS_Commando_Purple_2"] = Dealt(IsAutoAttack, IsCriticalOrVital, Drain(Carrier, ForHeroes(0, 1))),
        ["SGS_Commando_Red_1"] = Dealt(IsAutoAttack, Carries(Victim, 13), IsPositive(Arg(0)), Amplify(Arg(0))),
        ["SGS_Commando_Red_2"] = Cast(103, GainArg(0)),
        ["SGS_Commando_Yellow_1"] = static () => new CriticalRun(countsVital: true, isPercent: false),
        ["SGS_Commando_Yellow_2"] = Dealt(IsAutoAttack, IsCriticalOrVital, Hasten(ForHeroes(0, 1), 2, 3)),
    };
}
