/*
 * Maps script names to factories for scripts that heal, or that add effects to damage dealt or
 * taken.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class MedicTalents : BuffFamily
{
    /// <summary>
    /// The amount given to Mend in GS804B is a percentage of the carrier's maximum health: an
    /// argument of 5 with 1000 health yields 50.
    /// </summary>
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["GS804B"] = Mend(Company.Enemy, isNear: false, static buff => buff.Arg(1) / 100 * buff.Target.MaxHP),
        ["GS815B"] = Dealt(Of(801), Give(Victim, 815201)),
        ["SGS_Nurse_Yellow_1"] = Dealt(IsAutoAttack, Inflict(Arg(0))),
        ["SGS_Nurse_Red_2"] = Taken(IsFromHero, Give(Carrier, Arg(0))),
    };
}
